#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/JsonText.h"
#include "engine/base/Type.h"

namespace sdk::report {

/// One event for the analysts: its name and a JSON text of what is known.
class NewReportJsonPropertiesBase {
public:
    virtual ~NewReportJsonPropertiesBase() = default;
    std::string game_name;

    virtual void ClearProperties() = 0;  ///< all but the game's name
    virtual std::string_view GetEventKey() const = 0;
    /// The properties that are filled; without any the empty text.
    virtual std::string ToJson() = 0;

protected:
    static void Write(std::string& json, std::string_view property, const std::string& value);
    static void Write(std::string& json, std::string_view property, const std::optional<int>& value);
};

/// A run of properties, each a small class with one member of its own name.
template <class... Parts>
struct Properties : Parts... {
    /// Calls `visit(name, value)` for each, in their order.
    template <class Visitor>
    void Each(const Visitor& visit)
    {
        (EachOf<Parts>(visit), ...);
    }

private:
    template <class Part, class Visitor>
    void EachOf(const Visitor& visit)
    {
        if constexpr (requires { &Part::Value; })
            visit(Part::kName, Part::Value());
        else
            Part::Each(visit);
    }
};

/// An event with its properties. To set one that it hasn't got doesn't build.
template <class Event, class... Parts>
class Report : public NewReportJsonPropertiesBase, public Properties<Parts...> {
public:
    void ClearProperties() override
    {
        this->Each([](std::string_view, auto& value) { value = {}; });
    }
    std::string_view GetEventKey() const override { return Event::kEvent; }
    std::string ToJson() override
    {
        std::string json;
        this->Each([&](std::string_view property, const auto& value) { Write(json, property, value); });
        Write(json, "game_name", game_name);
        return json.empty() ? json : json + '}';
    }
};

/// The same for events that tell where a player came from; these are written whole.
struct AttributionReportBaseData {
    virtual ~AttributionReportBaseData() = default;
    bool att = false;
    static void Describe(engine::TypeBuilder<AttributionReportBaseData>& type);
};

}  // namespace sdk::report
