#pragma once

#include <simdjson.h>

#include <memory>
#include <string_view>
#include <utility>

namespace engine {

/// A JSON text being read. Its parser is used again by the next text, also while another one is still being read.
class JsonDocument {
public:
    explicit JsonDocument(std::string_view json) : parser(std::move(Spare())), text(json)
    {
        if (!parser) parser = std::make_unique<simdjson::ondemand::parser>();
        error = parser->iterate(text).get(document);
    }
    ~JsonDocument() { Spare() = std::move(parser); }
    JsonDocument(const JsonDocument&) = delete;
    JsonDocument& operator=(const JsonDocument&) = delete;

    /// The outermost object or array; false if the text is something else.
    bool Root(simdjson::ondemand::object& root) { return !error && !document.get_object().get(root); }
    bool Root(simdjson::ondemand::array& root) { return !error && !document.get_array().get(root); }
    /// Whether all has been read and nothing stands behind it.
    bool AtEnd() { return document.current_location().error() == simdjson::OUT_OF_BOUNDS; }
    const char* Begin() const { return text.data(); }
    /// Where reading stopped; the start if there is nothing to read at all.
    const char* Position()
    {
        const char* at = Begin();
        return error || document.current_location().get(at) ? Begin() : at;
    }

private:
    static std::unique_ptr<simdjson::ondemand::parser>& Spare()
    {
        thread_local std::unique_ptr<simdjson::ondemand::parser> spare;
        return spare;
    }
    std::unique_ptr<simdjson::ondemand::parser> parser;
    simdjson::padded_string text;
    simdjson::ondemand::document document;
    simdjson::error_code error;
};

}  // namespace engine
