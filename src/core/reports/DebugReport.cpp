#include "core/reports/DebugReport.h"

#include "engine/base/Record.h"
#include "engine/base/Text.h"

namespace core {

void DependBundle::Describe(engine::TypeBuilder<DependBundle>& type)
{
    type.Name("GameFrame.DependBundle").Field<&DependBundle::BundleName>("BundleName");
    type.Field<&DependBundle::RefCount>("RefCount").Field<&DependBundle::Status>("Status");
}

int DebugProviderInfo::Compare(const DebugProviderInfo& a, const DebugProviderInfo& b)
{
    return engine::CompareOrdinal(a.BundleName, b.BundleName);
}

void DebugProviderInfo::Describe(engine::TypeBuilder<DebugProviderInfo>& type)
{
    type.Name("GameFrame.DebugProviderInfo").Field<&DebugProviderInfo::BundleName>("BundleName");
    type.Field<&DebugProviderInfo::DependCount>("DependCount").Field<&DebugProviderInfo::SpawnTime>("SpawnTime");
    type.Field<&DebugProviderInfo::RefCount>("RefCount").Field<&DebugProviderInfo::Status>("Status");
    type.Unstored<&DebugProviderInfo::DependBundleInfos>("DependBundleInfos");
}

void DebugReport::Describe(engine::TypeBuilder<DebugReport>& type)
{
    type.Name("GameFrame.DebugReport").Field<&DebugReport::ProviderInfos>("ProviderInfos");
    type.Field<&DebugReport::FrameCount>("FrameCount").Field<&DebugReport::BundleCount>("BundleCount");
    type.Field<&DebugReport::AssetCount>("AssetCount");
}

std::string DebugReport::Serialize(const DebugReport& report) { return engine::WriteRecord(report); }

DebugReport DebugReport::Deserialize(std::string_view bytes)
{
    return engine::ReadRecord<DebugReport>(bytes).value_or(DebugReport());
}

}  // namespace core
