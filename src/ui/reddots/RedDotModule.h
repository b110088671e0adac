#pragma once

#include <map>

#include "core/frame/GameFrameEntry.h"
#include "engine/scene/Component.h"

namespace ui {

/// What a notice may tell the triggers. Games derive their own.
struct RedDotArgsBase {
    virtual ~RedDotArgsBase() = default;
};

/// Decides whether there is something new of one type.
class RedDotTriggerBase : public engine::Tracked {
public:
    virtual bool ShowRedDot(const RedDotArgsBase* args) { return false; }
};

class RedDotItemBase;

/// Tells the badges on buttons when there is something new behind them. Types are numbers that the game gives out.
///
///     RedDotModule::AddTrigger<GiftTrigger>("CatShop", RedDots::Gift);  // at start-up
///     RedDotModule::I().NotifyAll(RedDots::Gift);                       // whenever gifts came or went
class RedDotModule final : public core::GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<RedDotModule>& type) { type.Name("GameFrame.RedDot.RedDotModule"); }
    static RedDotModule& I() { return core::GameFrameEntry::GetModule<RedDotModule>(); }

    /// Known from the module's start on, if the game of that name runs.
    template <class T>
    static void AddTrigger(std::string gameName, int redDotType)
    {
        Triggers().push_back({std::move(gameName), redDotType, &engine::TypeOf<T>()});
    }

    /// Something of this type has changed: the badges that depend on it look again.
    void NotifyAll(int redDotType, const RedDotArgsBase* args = nullptr);
    /// Whether one of the types has something to show. One without a trigger has nothing.
    bool IsShown(const std::vector<int>& redDotTypes, const RedDotArgsBase* args = nullptr) const;
    void Register(RedDotItemBase& badge);
    void Unregister(const RedDotItemBase& badge);

    int Priority() const override { return core::ModulePriority::RedDotModule; }
    void Init(Arguments arguments) override;
    void Start() override;

private:
    struct RedDotTrigger {
        std::string GameName;
        int RedDotType;
        const engine::Type* type;
    };
    static std::vector<RedDotTrigger>& Triggers();

    std::map<int, std::unique_ptr<RedDotTriggerBase>> triggers;
    std::map<int, std::vector<engine::Ref<RedDotItemBase>>> itemsByType;
};

/// A badge. Derived classes name the types it depends on and draw it.
class RedDotItemBase : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<RedDotItemBase>& type)
    {
        type.Name("GameFrame.RedDot.RedDotItemBase").Base<engine::Component>();
    }
    void CheckRedDot();  ///< looks, and draws in any case

    void OnCreated() override;
    void Start() override { CheckRedDot(); }
    void OnDestroyed() override;

protected:
    virtual void SaveRedDotTyoes() = 0;  ///< fills `redDotTypes`
    virtual void RefreshRedDot(bool show) = 0;

    std::vector<int> redDotTypes;

private:
    friend class RedDotModule;
    bool lastShown = false;
};

}  // namespace ui
