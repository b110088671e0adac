#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/Player.h"
#include "engine/base/Log.h"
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

/// 1,000 texts on show, each with a key of its own.
class Wall {
public:
    Wall()
    {
        engine::Log::SetConsole(false);
        engine::SceneRenderer::Get().SetScreen(&device.Screen());
        RegisterUITypes();
        engine::SceneObject& canvas = engine::SceneObject::Create("canvas");
        canvas.AddComponent<engine::Canvas>();
        UIModule::I().canvas = &canvas;

        core::ConfigTable<LangData> table;
        for (int i = 0; i < kTexts; ++i) {
            LangData row;
            row.id = fmt::format("Text{}", i);
            row.en = fmt::format("Earnings of table {}", i);
            row.fr = fmt::format("Revenus de la table {}", i);
            table.Add(row.id, row);
            auto& label = engine::SceneObject::Create(row.id, &canvas).AddComponent<engine::Label>();
            label.GetRect().SetAnchoredPosition({i * 331 % 950 - 475, i * 577 % 1790 - 895});
            label.SetFontSize(20);
            labels.push_back(&label);
        }
        LangModule& lang = LangModule::I();
        core::GameFrameEntry::Initialize(lang);
        lang.SetLangData(table);
        lang.SetLocalLangLibrary(core::LocalELangLibrary(-1), ELangType::EN);
    }
    ~Wall()
    {
        core::GameFrameEntry::Shutdown();
        engine::SceneRenderer::Get().SetScreen(nullptr);
    }

    void Bind()
    {
        for (engine::Label* label : labels)
            label->GetObject().AddComponent<UILangText>().SetKey(label->GetObject().Name());
    }
    void SetTexts(ELangType language)
    {
        for (engine::Label* label : labels) label->SetText(LangModule::I().Get(label->GetObject().Name(), language));
    }
    void Draw() { player.Frame({.screen = kScreen}); }

    engine::GraphicsDevice device{{.size = kScreen, .window = false}};
    engine::Player player;
    std::vector<engine::Label*> labels;
};

ELangType Other(int turn) { return turn % 2 ? ELangType::EN : ELangType::Fr; }

void SetTexts(benchmark::State& state)
{
    Wall wall;
    int turn = 0;
    for (auto _ : state) {
        wall.SetTexts(Other(turn++));
        wall.Draw();
    }
}
BENCHMARK(SetTexts)->Unit(benchmark::kMillisecond);

/// At most 3 times as long as setting the same texts.
void SwitchLanguage(benchmark::State& state)
{
    Wall wall;
    wall.Bind();
    int turn = 0;
    for (auto _ : state) {
        LangModule::I().SetLangType(Other(turn++));
        wall.Draw();
    }
}
BENCHMARK(SwitchLanguage)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ui
