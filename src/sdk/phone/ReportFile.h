#pragma once

#include <string>
#include <string_view>

#include "engine/base/JsonText.h"

namespace sdk {

/// Where the reports for the analysts end: one line for each, with its time, the Java method and the arguments. Nothing
/// leaves the machine.
class ReportFile {
public:
    void Open(std::string file) { path = std::move(file); }

    template <class... Arguments>
    void Add(std::string_view method, const Arguments&... arguments)
    {
        Begin(method);
        (Append(arguments), ...);
        if (lines.back() == ',') lines.pop_back();
        lines += "]}\n";
    }
    /// Reaches the disk. A file that has grown too long makes room for a new one.
    void Flush();

private:
    void Begin(std::string_view method);
    template <class T>
    void Append(const T& argument)
    {
        engine::AppendJson(lines, argument);
        lines += ',';
    }

    std::string path;
    std::string lines;  ///< not yet on the disk
};

}  // namespace sdk
