#pragma once

#include <memory>
#include <string>
#include <vector>

#include "resources/ResourcesInfo.h"

namespace resources {

class ResourcesModule;

/// Receives what was loaded: an empty record if the load has failed, and none for scenes.
using LoadAssetCompleteHandler = engine::Callback<void(const std::shared_ptr<ResourcesInfo>& info)>;
using LoadProgressHandler = engine::Callback<void(float progress)>;

enum class LoadState { State_None, State_Loading, State_Error, State_Complete };

/// All requests for one bundle: they share one load, and all are answered when it ends.
class ResLoader {
public:
    virtual ~ResLoader() = default;
    bool isComplete() const { return m_State == LoadState::State_Error || m_State == LoadState::State_Complete; }
    LoadState State() const { return m_State; }
    int id() const { return m_Id; }  ///< another one for each start

protected:
    friend class ResourcesModule;
    LoadState m_State = LoadState::State_None;
    int m_Id = 0;
};

}  // namespace resources
