#include "core/pools/ObjectPoolBase.h"

#include "core/time/TimeHelper.h"
#include "core/utils/Utils.h"
#include "engine/base/FrameworkException.h"

namespace core {

ObjectPoolBase::ObjectPoolBase(ObjectPoolOptions given, bool allowMultiSpawn)
    : AutoReleaseInterval(given.expireTime),
      Priority(given.priority),
      options(std::move(given)),
      allowMultiSpawn(allowMultiSpawn)
{
    if (options.capacity < 0) throw engine::FrameworkException("Capacity is invalid.");
    if (options.expireTime < 0) throw engine::FrameworkException("ExpireTime is invalid.");
}

void ObjectPoolBase::SetCapacity(int capacity)
{
    if (capacity < 0) throw engine::FrameworkException("Capacity is invalid.");
    if (std::exchange(options.capacity, capacity) != capacity) Release();
}

void ObjectPoolBase::SetExpireTime(float seconds)
{
    if (seconds < 0) throw engine::FrameworkException("ExpireTime is invalid.");
    if (std::exchange(options.expireTime, seconds) != seconds) Release();
}

engine::DateTime ObjectPoolBase::ExpireTimePoint() const
{
    const engine::DateTime now = TimeHelper::Now();
    const double secondsEver = static_cast<double>(now - engine::DateTime()) / 1000;
    return ExpireTime() < secondsEver ? now.AddSeconds(-ExpireTime()) : engine::DateTime();
}

void ObjectPoolBase::Update(float realElapse)
{
    autoReleaseTime += realElapse;
    if (autoReleaseTime < AutoReleaseInterval) return;
    Utils::LogForMat("Object pool '{0}' auto release start.", FullName());
    Release();
    Utils::LogForMat("Object pool '{0}' auto release complete.", FullName());
}

}  // namespace core
