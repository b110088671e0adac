/*
 * Builds an event's JSON piece by piece: each Write appends one property to the same text and
 * skips a value that isn't set. The closing brace is left to the caller.
 */
#include "sdk/reports/Report.h"

namespace sdk::report {
namespace {

void WriteName(std::string& json, std::string_view property)
{
    // An empty text means this is the first property, so it opens the object; later ones put a
    // comma first.
    json += json.empty() ? "{\"" : ",\"";
    json.append(property).append("\":");
}

}  // namespace

void NewReportJsonPropertiesBase::Write(std::string& json, std::string_view property, const std::string& value)
{
    if (value.empty()) return;
    WriteName(json, property);
    engine::AppendJson(json, std::string_view(value));
}

void NewReportJsonPropertiesBase::Write(std::string& json, std::string_view property, const std::optional<int>& value)
{
    // Only an absent number is skipped; a 0 that was set is written.
    if (!value) return;
    WriteName(json, property);
    engine::AppendJson(json, *value);
}

void AttributionReportBaseData::Describe(engine::TypeBuilder<AttributionReportBaseData>& type)
{
    type.Name("VorqSDK.AttributionReportBaseData").Field<&AttributionReportBaseData::att>("att");
}

}  // namespace sdk::report
