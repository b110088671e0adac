/*
 * Turns a chosen piece into something seen on a cat. RefreshEquipDisplay looks up its row and
 * either switches between clothes that the model already has, or starts Place, a coroutine that
 * loads a prefab and hangs it on a bone. The id in pieces is the latest choice and is written
 * before loading starts, so a finished load can tell whether it is still wanted. A Piece owns its
 * load handle until TakeOff or OnDestroyed releases it.
 */
#include "game/progression/decorations/DecorationChange.h"

#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/decorations/CatLook.h"
#include "ui/input/ModelOutlet.h"

namespace game {
namespace {

using Search = engine::SceneObject::Search;

}  // namespace

void DecorationChange::OnDestroyed()
{
    for (auto& [kind, piece] : pieces)
        if (piece.load) piece.load->Release();
}

void DecorationChange::RefreshEquipDisplay(DecorationType kind, int id)
{
    const DecorationConfig* row = ConfigMgr::Instance().dicDecoration.Find(id);
    if (!row) return;
    if (kind == DecorationType::Cloth) return ShowCloth(row->ModelResPath);
    // The choice is recorded before anything loads, so the same hat named twice in a row loads
    // once. Cloth has returned above and leaves no entry in pieces.
    if (std::exchange(pieces[kind].id, id) == id) return;
    if (row->ModelResPath.empty())
        TakeOff(pieces[kind]);
    else
        Place(kind, id);
}

void DecorationChange::ShowCloth(const std::string& name)
{
    auto* outlets = GetObject().GetComponentBelow<ui::ModelOutlet>(Search::All);
    engine::SceneObject* cloth = outlets ? outlets->GetNode(name) : nullptr;
    // The old cloth is hidden after its successor was found, so an unknown name does not leave the
    // cat bare.
    if (!cloth) return;
    if (currentCloth) currentCloth->SetActive(false);
    currentCloth = cloth;
    cloth->SetActive(true);
}

engine::Task<> DecorationChange::Place(DecorationType kind, int id)
{
    const DecorationConfig& row = *ConfigMgr::Instance().dicDecoration.Find(id);
    const auto load = resources::UILoads::Get().LoadPrefab("Prefabs/" + row.ModelResPath);
    co_await engine::Done(load);
    Piece& piece = pieces[kind];
    const auto* bones = GetObject().GetComponentBelow<BoneParent>(Search::All);
    const engine::Ref<engine::SceneObject> bone = !bones                        ? nullptr
                                                  : kind == DecorationType::Hat ? bones->HeadBone
                                                                                : bones->HandholdBone;
    // If hat B was chosen while hat A was loading, A finds B's id here and gives its handle back.
    if (piece.id != id || !bone) {
        load->Release();
        co_return;
    }
    // The old model stays on until here, so loading leaves no gap. With A, B and A again in quick
    // succession both loads of A pass the check above, and the later one removes the model of the
    // earlier.
    TakeOff(piece);
    piece.load = load;
    piece.model = load->Instantiate(false);
    if (!piece.model) co_return;
    piece.model->SetParent(bone.Get(), engine::Keep::LocalPlace);
    piece.model->transform.SetLocalPosition(ExtensionMethod::ToVector3(row.ModelPositionOffset));
    piece.model->transform.SetLocalEuler(ExtensionMethod::ToVector3(row.ModelRotationOffset));
    piece.model->transform.SetLocalScale(glm::vec3(1));
    piece.model->SetLayerOfAll(bone->Layer());  // the wardrobe's cat is seen by its own camera only
    piece.model->SetActive(true);
}

void DecorationChange::TakeOff(Piece& piece)
{
    if (piece.model) piece.model->Destroy();
    // The handle is emptied as it is released, so that OnDestroyed or another TakeOff cannot
    // release it twice.
    if (piece.load) std::exchange(piece.load, nullptr)->Release();
}

void DecorationChange::DecorateCat(engine::SceneObject& cat, const std::vector<int>& ids)
{
    if (auto* bind = cat.GetComponent<DecorationChangeBind>()) engine::Destroy(bind);
    auto& change = cat.GetOrAddComponent<DecorationChange>();
    for (const int id : ids) change.RefreshEquipDisplay(DecorationData{.ID = id}.DecorationType(), id);
}

void DecorationChangeBind::OnEnabled()
{
    if (!PlayerDataControl::Exists()) return;  // at the end of the game the models go home
    auto& change = GetObject().GetOrAddComponent<DecorationChange>();
    listeners.Add<&DecorationChange::RefreshEquipDisplay>(&change, &DecorationControl::ChangeDecorationEvent);
}

}  // namespace game
