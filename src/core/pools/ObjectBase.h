#pragma once

#include <string>

#include "core/time/TimeHelper.h"
#include "engine/base/Format.h"
#include "engine/base/FrameworkException.h"
#include "engine/scene/Object.h"

namespace core {

/// One entry of an object pool: the thing itself and what the pool knows of it. Derived classes say what happens to the
/// thing when it is handed out, taken back and no longer needed.
class ObjectBase {
public:
    explicit ObjectBase(engine::Object* target) : ObjectBase("", target) {}
    ObjectBase(std::string name, engine::Object* target, int priority = 0)
        : ObjectBase(std::move(name), target, false, priority)
    {
    }
    ObjectBase(std::string name, engine::Object* target, bool locked, int priority = 0)
        : Locked(locked), Priority(priority), name(std::move(name)), target(target)
    {
        if (!target) throw engine::FrameworkException(engine::Format("Target '{0}' is invalid.", this->name));
        hashCode = target->Id();
    }
    virtual ~ObjectBase() = default;

    const std::string& Name() const { return name; }
    engine::Object* Target() const { return target.Get(); }  ///< none once somebody has destroyed it
    std::uint32_t HashCode() const { return hashCode; }      ///< each target has its own, and none has 0

    virtual void OnSpawn() {}
    virtual void OnUnspawn() {}
    virtual void Release() = 0;  ///< destroys the target

    bool Locked;  ///< never released while its pool stands
    int Priority;
    engine::DateTime LastUseTime = TimeHelper::Now();  ///< written by the pool

private:
    std::string name;
    engine::Ref<engine::Object> target;
    std::uint32_t hashCode;
};

}  // namespace core
