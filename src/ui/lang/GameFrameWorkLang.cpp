/*
 * Gives out the framework's texts from two sources: an array compiled into the program, picked by
 * enum key, and a built-in table, picked by string key. The table is read at the first lookup by
 * string and then kept; if it can't be read, it stays empty and keys come back as their own texts.
 * Where the caller names no language, both use the static LangModule::LangTypeStatic, so no module
 * object is needed.
 */
#include "ui/lang/GameFrameWorkLang.h"

#include "core/data/ContentTables.h"
#include "core/log/CLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Record.h"
#include "ui/lang/LangModule.h"

namespace ui {
namespace {

using core::CLog;
using core::ELangType;

constexpr const char* kTable = "Config/GFLanguageConfig";
// The columns of LangList stand in the order of the first five ELangType values, as Get turns the
// language straight into a column number.
constexpr int kFixedLanguages = 5;

// clang-format off
constexpr const char* LangList[][kFixedLanguages] = {  // simplified and traditional Chinese, English, Japanese, Korean
    {"广告尚未准备好", "廣告尚未準備好", "The ad is not ready", "広告はまだ用意されていない", "광고가 현재 준비 중입니다"},
    {"抵制不良游戏,拒绝盗版游戏.注意自我保护,谨防受骗上当.适度游戏益脑,沉迷游戏伤身.合理安排时间,享受健康生活。", "", "", "", ""},
    {"购买失败", "購買失敗", "BuyFailed", "BuyFailed", "BuyFailed"},
    {"有未完成的订单，是否继续未完成的订单？", "有未完成的訂單，是否繼續未完成的訂單？", "Unfinished order exists.Continue?", "未完成なオーダーがいます、続きますか？", "미완성 오더가 존재합니다.계속할까요?"},
    {"确认", "確認", "Yes", "Yes", "Yes"},
    {"取消", "取消", "No", "No", "No"},
    {"恢复成功", "恢復成功", "Successful recovery", "成功した回復", "성공적인 복구"},
    {"支付成功", "支付成功", "payment successful", "支払い完了", "결제 성공"},
    {"                   订单处理中", "                   訂單處理中", "                Order processing", "                   注文処理", "                   주문 처리"},
    {"你喜欢我们的游戏吗？", "你喜歡我們的遊戲嗎？", "Yo~Baby~Do you like our game?", "このゲームがお好きですか？", "게임을 좋아하나요?"},
    {"不喜欢，去吐槽！", "不喜歡，給些建議", "No,I want to complain", "いいえ、ツッコミへ！", "아니요, 피드백!"},
    {"再玩一会", "再玩一會", "Review later", "もっと遊びに行く", "계속하기"},
    {"喜欢，去鼓励一下 :)", "喜歡，給點鼓勵 :)", "Yes,let's give you a big hand!", "いいね！良い評価を付ける", "좋아요, 평가하기 :)"},
    {"重新连接", "重新連接)", "Reconnect", "再接続", "다시 연결"},
    {"继续购买", "繼續購買)", "KeepBuying", "買い続ける", "계속 구매"},
    {"去登陆", "去登陸)", "To log in", "ログインします", "로그인하기"},
    {"          网络不佳，请检查网络", "          網絡不佳，請檢查網絡)", "The network is poor, please check the network", "ネットワークが貧弱です。ネットワークを確認してください", "네트워크 상태가 좋지 않습니다. 네트워크를 확인하십시오."},
    {"建议登陆账号后再进行购买，购买记录保存至服务器不再丢失", "建議登陸賬號後再進行購買，購買記錄保存至服務器不再丟失)", "It is recommended to make a purchase after logging in to the account. The purchase record is saved to the server and will not be lost", "アカウントにログインしてから購入することをお勧めします。購入記録はサーバーに保存され、失われることはありません。", "계정에 로그인 후 구매를 권장합니다. 구매 내역은 서버에 저장되며 분실되지 않습니다."},
};
// clang-format on
static_assert(std::size(LangList) == std::size_t(GameFrameWorkLang::GameFrameWorkLangKey::Count));

// One row of the table. A new language needs a member here, a field in Describe and its place in
// kColumns.
struct GFLanguageConfig : core::BaseConfig {
    std::string id, ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, It, Ma, In, Vi, PL, Tr;

    const std::string& UniqueID() const { return id; }
    const std::string& Text(ELangType language) const;
    static void Describe(engine::TypeBuilder<GFLanguageConfig>& type);
};

/// The columns in the order of `ELangType`. The table has no Arabic and Thai, nor what comes after Turkish.
constexpr std::string GFLanguageConfig::*kColumns[] = {
    &GFLanguageConfig::ZH_CN, &GFLanguageConfig::ZH_TW, &GFLanguageConfig::EN, &GFLanguageConfig::JA,
    &GFLanguageConfig::KO,    &GFLanguageConfig::RU,    &GFLanguageConfig::SP, &GFLanguageConfig::Fr,
    &GFLanguageConfig::Po,    &GFLanguageConfig::Ge,    &GFLanguageConfig::EN, &GFLanguageConfig::It,
    &GFLanguageConfig::Ma,    &GFLanguageConfig::Vi,    &GFLanguageConfig::In, &GFLanguageConfig::EN,
    &GFLanguageConfig::PL,    &GFLanguageConfig::Tr,
};

// Uses the language as an index into kColumns, which has 18 places; from 18 on the English text is
// taken. A cell is returned as it is, even when empty.
const std::string& GFLanguageConfig::Text(ELangType language) const
{
    const auto place = static_cast<std::size_t>(language);
    return place < std::size(kColumns) ? this->*kColumns[place] : EN;
}

void GFLanguageConfig::Describe(engine::TypeBuilder<GFLanguageConfig>& type)
{
    type.Name("GameFrame.GFLanguageConfig").Base<core::BaseConfig>().Field<&GFLanguageConfig::id>("id");
    type.Field<&GFLanguageConfig::ZH_CN>("ZH_CN").Field<&GFLanguageConfig::ZH_TW>("ZH_TW");
    type.Field<&GFLanguageConfig::EN>("EN").Field<&GFLanguageConfig::JA>("JA").Field<&GFLanguageConfig::KO>("KO");
    type.Field<&GFLanguageConfig::RU>("RU").Field<&GFLanguageConfig::SP>("SP").Field<&GFLanguageConfig::Fr>("Fr");
    type.Field<&GFLanguageConfig::Po>("Po").Field<&GFLanguageConfig::Ge>("Ge").Field<&GFLanguageConfig::It>("It");
    type.Field<&GFLanguageConfig::Ma>("Ma").Field<&GFLanguageConfig::In>("In").Field<&GFLanguageConfig::Vi>("Vi");
    type.Field<&GFLanguageConfig::PL>("PL").Field<&GFLanguageConfig::Tr>("Tr");
}

core::ConfigTable<GFLanguageConfig> LoadTable()
{
    core::ConfigTable<GFLanguageConfig> table;
    const auto asset = engine::Assets::Get().BuiltIn<engine::TextAsset>(kTable);
    // The comma operator logs first and then returns the still empty table.
    if (!asset) return CLog::Error("GFLanguageConfig配置文件不存在"), table;
    auto rows = engine::ReadRecord<std::vector<GFLanguageConfig>>(asset->Text());
    if (!rows) return CLog::Error("the table is broken: GFLanguageConfig"), table;
    // The id is copied before the row is moved into the table, since the message about a double
    // key still needs it. Such a key is logged and the loop goes on.
    for (GFLanguageConfig& row : *rows)
        if (const std::string id = row.id; !table.Add(id, std::move(row)))
            CLog::Error(engine::Format("表[GFLanguageConfig]中有相同键({0})", id));
    return table;
}

}  // namespace

// The key is the row and the language the column: True in ZH_TW reads row 4, column 1. RU has
// index 5, which is no column here, so it reads the English column 2.
std::string GameFrameWorkLang::Get(GameFrameWorkLangKey key)
{
    const auto row = static_cast<std::size_t>(key);
    // Count itself, 18, is no row and gives an empty text.
    if (row >= std::size(LangList)) return "";
    const auto column = static_cast<int>(LangModule::LangTypeStatic);
    return LangList[row][column < kFixedLanguages ? column : static_cast<int>(ELangType::EN)];
}

std::string GameFrameWorkLang::Get(const std::string& key)
{
    return WithLineFeeds(Get(key, LangModule::LangTypeStatic));
}

// Returns the table's text untouched, with a backslash and n still two characters; the overload
// without a language turns them into a line feed.
std::string GameFrameWorkLang::Get(const std::string& key, ELangType language)
{
    // A function static: it is loaded at the first call and not again, even if that load gave an
    // empty table.
    static const auto table = LoadTable();
    const GFLanguageConfig* row = table.Find(key);
    return row ? row->Text(language) : key;
}

// The row type is local to this source file, so other code reaches it only through the TableType
// returned here.
core::TableType GameFrameWorkLang::Table() { return core::TableOf<GFLanguageConfig>(core::TableForm::Rows); }

}  // namespace ui
