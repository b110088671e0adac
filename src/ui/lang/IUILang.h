#pragma once

#include <string>

namespace ui {

/// A component that shows the text or picture of a key in the present language.
class IUILang {
public:
    virtual ~IUILang() = default;
    virtual const std::string& Key() const = 0;
    virtual void SetKey(const std::string& key) = 0;
    virtual std::string Value() const = 0;
    virtual void SetValue(const std::string& value) = 0;
    virtual void Refresh() = 0;  ///< after a change of the language
};

}  // namespace ui
