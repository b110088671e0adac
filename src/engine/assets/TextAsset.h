#pragma once

#include "engine/assets/Asset.h"

namespace engine {

/// A file as it is: a table, a list, a text.
class TextAsset : public Asset {
public:
    static void Describe(TypeBuilder<TextAsset>& type) { type.Name("Engine.TextAsset").Base<Asset>(); }

    explicit TextAsset(std::string bytes) : bytes(std::move(bytes)) {}
    const std::string& Bytes() const { return bytes; }
    std::size_t HeldBytes() const override { return bytes.size(); }
    /// Without the byte-order mark that some programs put in front.
    std::string_view Text() const
    {
        const std::string_view text = bytes;
        return text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0);
    }

private:
    std::string bytes;
};

}  // namespace engine
