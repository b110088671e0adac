#pragma once

#include <map>
#include <set>

#include "core/frame/GameFrameEntry.h"
#include "engine/base/OrderedMap.h"
#include "engine/ui/RectTransform.h"
#include "media/effects/BaseEffect.h"

namespace media {

/// Shows the effects of "EffectConfig", by their numbers. Each one that is shown has a number of its own, by which it
/// can be found and closed. It ends by itself when its time is up, or when what it lies on is gone.
///
///     const int steam = EffectModule::I().Show(101, {.position = pot});
///     EffectModule::I().Close(steam);
class EffectModule final : public core::GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<EffectModule>& type) { type.Name("GameFrame.EffectModule"); }
    static EffectModule& I() { return core::GameFrameEntry::GetModule<EffectModule>(); }

    /// 0 if there is no such effect, or no parent from which a line could begin. What is missing is named once.
    int Show(int id, EffectPlace place);
    BaseEffect* Get(int uid) const;
    void Close(int uid) { live.erase(uid); }
    void CloseAll() { live.clear(); }
    double GetEffectDuration(int uid) const;
    std::size_t LiveCount() const { return live.size(); }

    /// Where a point of the world shows on the interface, in units of its root.
    glm::vec2 WorldToRectLocalPoint(const glm::vec3& point) const;

    /// The floor in the middle of what the scene's camera shows.
    static glm::vec3 MiddleOfScene();

    /// None, and an error line the first time, if there is no such row.
    const EffectData* GetEffectDataById(int id);
    /// In place of the table.
    void SetEffectData(std::vector<EffectData> rows);

    int Priority() const override { return core::ModulePriority::EffectModule; }
    void Init(Arguments) override { Ready(); }
    void Update(float, float) override;
    void Shutdown() override;

private:
    void ReadEffectData();
    std::unique_ptr<BaseEffect> CreateEffect(const EffectData& row, EffectPlace& place);
    engine::SceneObject* GetWorldEffectRoot();
    engine::SceneObject* GetUIEffectRoot();
    engine::SceneObject* GetLineEffectRoot();

    std::map<int, std::unique_ptr<BaseEffect>> live;
    engine::OrderedMap<int, EffectData> rows;
    std::set<int> missing;
    bool isRead = false;
    engine::Ref<engine::SceneObject> worldRoot, uiRoot, lineRoot;
};

}  // namespace media
