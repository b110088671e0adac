#pragma once

#include <optional>

#include "core/data/BaseConfig.h"

namespace core {
struct TableType;
}

namespace sdk {

/// What a video gives: a reward, another life, or something that was locked.
enum class VideFlag { Flag1, Flag2, Flag3 };
std::span<const engine::EnumEntry> EnumNames(VideFlag);
/// The event of the old reports for it; empty for any other number.
std::string EventOf(VideFlag purpose);

enum class BtnShowType {
    Condition,     ///< hidden until `CheckCanShowVideo` finds a video
    SingleShow,    ///< shown while there are videos at all
    MultipleShow,  ///< the same, and after each video the next one is reported
};
constexpr engine::Numbered EnumNames(BtnShowType) { return {}; }

struct VideoBtnData : core::BaseConfig {
    int id = 0;
    sdk::VideFlag VideFlag = sdk::VideFlag::Flag1;
    BtnShowType showType = BtnShowType::Condition;
    int AudioId = -1;  ///< of each click; -1 is none
    std::string Video_param1, Video_param2;
    std::string ReportLable;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<VideoBtnData>& type);
};

/// The table of the buttons for rewarded videos, "VideoBtnConfig".
class VideoBtnManager {
public:
    using Table = core::ConfigTable<VideoBtnData>;

    /// None, with a line in the log, if there is no such row.
    static std::optional<VideoBtnData> GetVideoBtnData(int id);
    static void SetVideoBtnData(Table rows);
    static void Reset();  ///< the next look reads the table again
    /// For who checks the content.
    static core::TableType ContentTable();

private:
    static void Load();
};

}  // namespace sdk
