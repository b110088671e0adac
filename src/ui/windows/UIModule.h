#pragma once

#include <map>

#include "core/frame/GameFrameEntry.h"
#include "engine/base/OrderedMap.h"
#include "engine/ui/Canvas.h"
#include "ui/windows/BaseUI.h"

namespace ui {

/// Opens, finds and closes the windows: of each class at most one is open, under the class's short name.
///
///     UIModule::I().Show<RewardUI>(gold);
///     UIModule::I().Close<RewardUI>();
class UIModule final : public core::GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<UIModule>& type) { type.Name("GameFrame.UI.UIModule"); }
    static UIModule& I() { return core::GameFrameEntry::GetModule<UIModule>(); }

    /// The classes that `Open` finds by name. Each layer adds its own at start-up.
    static engine::TypeTable& WindowTypes();

    // --- windows
    /// The open window of this class; else a new one, which begins to load. An open one keeps its old arguments.
    template <class T, class... Values>
    T* Show(const Values&... values)
    {
        return static_cast<T*>(Open(engine::TypeOf<T>(), UIArgs{engine::Value(values)...}));
    }
    /// The same by name. None, with an error line, if there is no such window.
    BaseUI* Open(std::string_view nameSpace, std::string_view className, UIArgs arguments = {});
    BaseUI* Open(const engine::Type& type, UIArgs arguments = {});

    template <class T>
    T* GetUI() const
    {
        return static_cast<T*>(GetUI(engine::TypeOf<T>().Name()));
    }
    BaseUI* GetUI(std::string_view name) const;
    using Windows = engine::OrderedMap<std::string, std::unique_ptr<BaseUI>>;
    const Windows& UIList() const { return openWindows; }

    template <class T>
    void Close()
    {
        CloseForName(engine::TypeOf<T>().Name());
    }
    void CloseForName(std::string_view name);
    void CloseAll();
    void CloseAllNow();  ///< without animations and messages
    template <class T>
    void CloseAllExclude()
    {
        CloseAllBut(engine::TypeOf<T>().Name());
    }

    template <class T>
    void Refresh()
    {
        if (T* window = GetUI<T>()) static_cast<BaseUI*>(window)->Refresh();
    }
    template <class T>
    void SetActive(bool visible)
    {
        if (T* window = GetUI<T>()) window->SetVisible(visible);
    }

    // --- what they stand on
    engine::Ref<engine::SceneObject> canvas;
    engine::Ref<engine::RectTransform> UIRoot;
    engine::Ref<engine::Camera> UICamera;
    bool UIWindowCanvasSortingOrderBy300 = false;  ///< leaves room for effects between the windows

    engine::Canvas* Canvas() const { return canvas->GetComponent<engine::Canvas>(); }
    float UnitsPerPixel() const;     ///< how far a finger moves on the canvas
    engine::SceneObject* Loading();  ///< covers the screen while a window loads
    /// A layer by its name. The canvas itself, with one error line, if there is none.
    engine::SceneObject& _GetUINode(const std::string& name);
    int GetWindowNum() const;  ///< the largest number among the windows on `UIWindow`

    struct LoadedUI {
        engine::Ref<engine::SceneObject> view;        ///< none if it can't be loaded
        std::shared_ptr<resources::LoadHandle> load;  ///< has the pictures that it shows
    };
    /// A copy of the template "UI/" + path that covers the layer, still inactive.
    engine::Task<LoadedUI> LoadUI(std::string path, std::string nodeName);
    static engine::Task<> UIAnim(engine::Ref<engine::SceneObject> target, EUIAnim animation);
    /// Texts and pictures below the canvas show what they are in the present language.
    void RefreshLang();

    // --- the module
    int Priority() const override { return core::ModulePriority::UIModule; }
    void Init(Arguments arguments) override;
    void Shutdown() override;

private:
    friend class BaseUI;
    engine::Task<> LoadWindow(engine::Ref<BaseUI> window);
    void CloseAllBut(std::string_view name);
    BaseUI& Retire(std::string_view name);
    engine::Task<> Close(engine::Ref<BaseUI> window);
    engine::Task<> Free(engine::Ref<BaseUI> window, bool releasesTemplate);
    std::vector<std::string> NamesFromTheTop() const;
    void CountLoading(int more);
    void OnUIRootLoaded(const engine::SceneObject& original);

    Windows openWindows;
    std::vector<std::unique_ptr<BaseUI>> closed;  ///< or about to be: their code may still run
    int loadingCount = 0;                         ///< windows that want `Loading` to be seen
    std::map<std::string, engine::Ref<engine::SceneObject>> nodeCache;
};

}  // namespace ui
