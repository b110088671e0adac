#include "debug/gallery/RowsPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

constexpr int kRows = 500;
constexpr const char* kFood[] = {"Bread",   "Cake", "Coconut",   "Coffee",     "Dumplings", "HotSpring",
                                 "Noodles", "Milk", "ShavedIce", "SunLounger", "Tea"};

class RowCell : public ui::DynamicBaseItem, public ui::IDynamicRenderSelect {
public:
    void OnCreate(ui::IDynamicListProvider& provider) override { rows = static_cast<RowsPage::Rows&>(provider); }
    void Awake() override
    {
        ui::UIExtension::AddClick(gameObject, ui::UIExtension::Action(this, [this] { rows->SetSelect(index); }));
    }
    void OnRenderer(int shown) override
    {
        index = shown;
        const char* food = kFood[index % std::size(kFood)];
        Get<engine::Label>("TxtRow")->SetText(fmt::format("{}  {}", index, food));
        ShowPicture(std::string("Food/") + food);
        OnDeSelect();
    }
    void OnSelect() override { Get("Selected")->SetActive(true); }
    void OnDeSelect() override { Get("Selected")->SetActive(false); }

private:
    /// Nothing is seen of the former row's while it loads.
    engine::Task<> ShowPicture(std::string name)
    {
        const engine::Ref<engine::RawImage> picture = Get<engine::RawImage>("Picture");
        const int row = index;
        picture->SetAlpha(0);
        co_await ui::UIExtension::SetTexturesAwait(picture, name);
        if (row == index && picture) picture->SetAlpha(1);
    }

    engine::Ref<RowsPage::Rows> rows;
    int index = 0;
};

}  // namespace

void RowsPage::Awake()
{
    auto* list = Get<ui::DynamicList>("Content");
    if (!list) return;
    list->InitRendererList<RowCell>(rows);
    rows.datas.resize(kRows);
    rows.UpdateList();
    OnClick("BtnMiddle", {this, [this] { rows.CenteredWithIndex(kRows / 2, 0.6f); }});
    OnClick("BtnTop", {this, [this] { rows.Centered2Top(0.6f); }});
    OnClick("BtnSelect", {this, [this] { rows.SetSelect(3); }});
    CountCells();
}

engine::Task<> RowsPage::CountCells()
{
    while (const engine::Ref<ui::DynamicList> list = Get<ui::DynamicList>("Content")) {
        const int cells = list->GetObject().ChildCount() - 1;  // beside their template
        Get<engine::Label>("TxtCells")
            ->SetText(fmt::format("{} cells show rows {} to {}", cells, list->ShowMinIdx(), list->ShowMaxIdx()));
        co_await engine::NextFrame();
    }
}

}  // namespace debug
