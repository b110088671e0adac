#include "engine/base/JsonText.h"

namespace engine {

void AppendJson(std::string& json, std::string_view text)
{
    json += '"';
    std::size_t written = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const auto letter = static_cast<unsigned char>(text[at]);
        if (letter >= 0x20 && letter != '"' && letter != '\\') continue;
        json.append(text, written, at - written);
        written = at + 1;
        switch (letter) {
            case '"':
                json += "\\\"";
                break;
            case '\\':
                json += "\\\\";
                break;
            case '\n':
                json += "\\n";
                break;
            case '\r':
                json += "\\r";
                break;
            case '\t':
                json += "\\t";
                break;
            default:
                json += fmt::format("\\u{:04x}", letter);
        }
    }
    json.append(text, written);
    json += '"';
}

}  // namespace engine
