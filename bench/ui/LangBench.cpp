/*
 * Compares a change of language with setting the same texts on the labels directly, and checks
 * that going through the languages doesn't pile up textures. `Wall` shows 1,000 labels whose
 * object names are their text keys: SetTexts looks up those names itself, while Switch changes the
 * module's language and leaves the labels to their UILangText. Both end with a drawn frame, so
 * drawing counts on both sides.
 */
#include <benchmark/benchmark.h>

#include "SecondsFor.h"
#include "TestPaths.h"
#include "core/log/CLog.h"
#include "engine/Player.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/SceneRenderer.h"
#include "ui/UITypes.h"
#include "ui/lang/LangText.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

using core::ELangType;

constexpr int kTexts = 1000;
constexpr glm::ivec2 kScreen{1080, 1920};

core::ConfigTable<LangData> ReadTexts()
{
    const auto json = engine::Files::ReadText(TestFile("../content/Data/Config/LanguageConfig.json"));
    core::ConfigTable<LangData> table;
    auto texts = engine::ReadRecord<core::UnSerialization<LangData>>(*json);
    for (LangData& row : texts->Datas) {
        // A copy, because the row with its own `id` is moved from in the call below.
        const std::string id = row.id;
        table.Add(id, std::move(row));
    }
    return table;
}

/// 1,000 texts of the game on show.
class Wall {
public:
    Wall()
    {
        engine::Log::SetConsole(false);
        core::CLog::SetIsShowLog(false);
        engine::SceneRenderer::Get().SetScreen(&device.Screen());
        RegisterUITypes();
        engine::SceneObject& canvas = engine::SceneObject::Create("canvas");
        canvas.AddComponent<engine::Canvas>();
        UIModule::I().canvas = &canvas;

        LangModule& lang = LangModule::I();
        core::GameFrameEntry::Initialize(lang);
        const auto table = ReadTexts();
        for (int i = 0; i < kTexts; ++i) {
            // Starts over at the first key when the table has fewer than 1,000 rows; the table
            // must have at least one.
            const std::string& key = std::next(table.begin(), i % int(table.size()))->first;
            auto& label = engine::SceneObject::Create(key, &canvas).AddComponent<engine::Label>();
            // Scatters the labels with x from -475 to 474 and y from -895 to 894, ranges that are
            // narrower than the screen: label 3 gets (-432, 836).
            label.GetRect().SetAnchoredPosition({i * 331 % 950 - 475, i * 577 % 1790 - 895});
            label.SetFontSize(20);
            labels.push_back(&label);
        }
        lang.SetLangData(table);
        lang.SetLocalLangLibrary(core::LocalELangLibrary(-1), ELangType::EN);
        for (engine::Label* label : labels)
            label->GetObject().AddComponent<UILangText>().SetKey(label->GetObject().Name());
        Draw();
    }
    // The screen belongs to `device`, a member, so the renderer has to let go of it here, before
    // the members are destroyed.
    ~Wall()
    {
        core::GameFrameEntry::Shutdown();
        engine::SceneRenderer::Get().SetScreen(nullptr);
    }

    void SetTexts(ELangType language)
    {
        for (engine::Label* label : labels) label->SetText(LangModule::I().Get(label->GetObject().Name(), language));
        Draw();
    }
    void Switch(ELangType language)
    {
        LangModule::I().SetLangType(language);
        Draw();
    }

private:
    void Draw() { player.Frame({.screen = kScreen}); }

    engine::GraphicsDevice device{{.size = kScreen, .window = false}};
    engine::Player player;
    std::vector<engine::Label*> labels;
};

/// Switches the language. "times" is what that costs beside setting the same texts directly, at most 3.
void SwitchLanguage(benchmark::State& state)
{
    Wall wall;
    double setting = 0, switching = 0;
    ELangType now = ELangType::EN, next = ELangType::Fr;
    wall.SetTexts(next);  // loads the glyphs
    wall.SetTexts(now);
    for (auto _ : state) {
        setting += SecondsFor([&] { wall.SetTexts(next); });
        // Back to the first texts, untimed, so that the switch starts from the same picture as the
        // direct setting. After the swap `now` is again what is on show: round 1 goes from EN to
        // Fr, round 2 back.
        wall.SetTexts(now);
        switching += SecondsFor([&] { wall.Switch(next); });
        std::swap(now, next);
    }
    state.counters["times"] = switching / setting;
    if (switching > 3 * setting) state.SkipWithError("a switch costs more than three times its texts");
}
BENCHMARK(SwitchLanguage)->Unit(benchmark::kMillisecond);

/// Goes ten times through all languages. Pictures, those of the glyphs too, take no more memory than after the first.
void AllLanguages(benchmark::State& state)
{
    Wall wall;
    std::size_t first = 0;
    for (auto _ : state) {
        for (const auto& language : core::EnumNames(ELangType())) wall.Switch(ELangType(language.value));
        // The total after the first round is the limit for the nine that follow.
        if (first == 0) first = engine::Texture::TotalBytes();
    }
    state.counters["MB"] = double(engine::Texture::TotalBytes()) / (1 << 20);
    if (engine::Texture::TotalBytes() > first) state.SkipWithError("the languages take more and more memory");
}
BENCHMARK(AllLanguages)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
}  // namespace ui
