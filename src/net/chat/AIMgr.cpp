/*
 * Keeps one AIMgr across scenes: the first to be created registers itself in instance, and a later
 * one destroys its own object and leaves instance alone.
 */
#include "net/chat/AIMgr.h"

#include "core/utils/Helper.h"
#include "engine/base/Log.h"

namespace net {
namespace {

engine::Ref<AIMgr> instance;

}  // namespace

AIMgr& AIMgr::Instance() { return instance ? *instance : core::Helper::PersistentHelper<AIMgr>("AIMgr"); }

void AIMgr::OnCreated()
{
    if (instance) {
        engine::Log::Warning("场景里面有多个AIMgr，删除后创建的一个");
        return GetObject().Destroy();
    }
    instance = this;
    engine::World::Get().KeepAcrossScenes(GetObject());
}

}  // namespace net
