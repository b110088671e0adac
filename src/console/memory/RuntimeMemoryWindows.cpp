/*
 * Takes samples of the objects in memory on request and draws them as tables, either summed up by
 * type or one by one for a single kind. A search copies name, type and size of each fitting object
 * into records, which are then sorted and totalled. Drawing uses only the records of the last
 * sample, so the figures stand still until the button is pressed again. An empty sample time means
 * that there is no sample yet.
 */
#include "console/memory/RuntimeMemoryWindows.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "core/time/TimeHelper.h"
#include "engine/assets/Asset.h"
#include "engine/base/Text.h"
#include "engine/render/Material.h"

namespace console {
namespace {

std::string Now() { return engine::ToText(core::TimeHelper::Now(), "yyyy-MM-dd HH:mm:ss"); }

ObjectSampleRecord RecordOf(const engine::Object& object)
{
    const engine::Type& type = object.GetType();
    const std::string_view name = type.Name();  // as the compiler writes it where a class doesn't name itself
    // Keeps what follows the last colon, so "game::ui::Panel" becomes "Panel". Without a colon
    // rfind gives npos, adding 1 wraps to 0, and the whole name stays.
    return {object.Name(), std::string(name.substr(name.rfind(':') + 1)),
            std::int64_t(type.Size() + object.HeldBytes())};
}

// Walks through all objects at each call. The records are copies, so they can outlast the objects
// they describe.
template <class Fits>
std::vector<ObjectSampleRecord> FindObjects(Fits fits)
{
    std::vector<ObjectSampleRecord> found;
    for (const engine::Object* object : engine::Object::All())
        if (fits(*object)) found.push_back(RecordOf(*object));
    return found;
}

std::vector<ObjectSampleRecord> FindShaders()
{
    std::vector<ObjectSampleRecord> found;
    for (const auto& shader : engine::Shader::All())
        found.push_back({shader->Name(), "Shader", std::int64_t(sizeof(engine::Shader) + shader->Code().size())});
    return found;
}

// Larger sizes come first, then type and name decide. MarkTwins depends on this order to bring
// equal records together.
bool SortsBefore(const ObjectSampleRecord& a, const ObjectSampleRecord& b)
{
    if (a.Size != b.Size) return a.Size > b.Size;
    const int types = engine::CompareCultural(a.Type, b.Type);
    return types != 0 ? types < 0 : engine::CompareCultural(a.Name, b.Name) < 0;
}

}  // namespace

ObjectKind ObjectKind::Of(std::string_view name, bool (*fits)(const engine::Object&))
{
    // Only the function pointer is captured here; the search runs when find is called.
    return {std::string(name), [fits] { return FindObjects(fits); }};
}

ObjectKind ObjectKind::Shaders() { return {"Shader", &FindShaders}; }

ObjectKind ObjectKind::Data()
{
    return {"ScriptableObject", [] {
                return FindObjects([](const engine::Object& object) {
                    return dynamic_cast<const engine::Asset*>(&object) && object.GetType().Module() != "engine";
                });
            }};
}

// --- summary ---------------------------------------------------------------------------------------------------

auto RuntimeMemorySummaryWindow::Summarize(const std::vector<ObjectSampleRecord>& objects)
    -> std::vector<TypeSummaryRecord>
{
    std::map<std::string, TypeSummaryRecord> byName;
    for (const ObjectSampleRecord& object : objects) {
        // The first object of a type creates an empty record. Two objects of 100 and 50 bytes with
        // the same type end as a count of 2 and a size of 150.
        TypeSummaryRecord& record = byName[object.Type];
        record.Name = object.Type;
        ++record.Count;
        record.Size += object.Size;
    }
    std::vector<TypeSummaryRecord> records;
    for (auto& [name, record] : byName) records.push_back(std::move(record));
    std::ranges::sort(records, [](const auto& a, const auto& b) {
        if (a.Size != b.Size) return a.Size > b.Size;
        // At equal total size the type with fewer, and so larger, objects comes first. Names
        // differ here, as they were the keys of the map.
        return a.Count != b.Count ? a.Count < b.Count : engine::CompareCultural(a.Name, b.Name) < 0;
    });
    return records;
}

void RuntimeMemorySummaryWindow::TakeSample()
{
    const auto objects = FindObjects([](const engine::Object&) { return true; });
    sampleTime = Now();
    sampleCount = int(objects.size());
    sampleSize = 0;
    for (const ObjectSampleRecord& object : objects) sampleSize += object.Size;
    records = Summarize(objects);
}

void RuntimeMemorySummaryWindow::OnDrawScrollableContent()
{
    Gui::Label("<b>Runtime Memory Summary</b>");
    const auto box = Gui::Box();
    if (Gui::Button("Take Sample")) TakeSample();
    if (sampleTime.empty()) return Gui::Label("<b>Please take sample first.</b>");
    Gui::Label(
        fmt::format("<b>{} Objects ({}) obtained at {}.</b>", sampleCount, FormatByteSize(sampleSize), sampleTime));
    const auto draw = [](const std::string& name, const std::string& count, const std::string& size) {
        const auto row = Gui::Row({0, 120, 120});
        for (const std::string& cell : {name, count, size}) Gui::Label(cell);
    };
    draw("<b>Type</b>", "<b>Count</b>", "<b>Size</b>");
    for (const TypeSummaryRecord& record : records)
        draw(record.Name, std::to_string(record.Count), FormatByteSize(record.Size));
}

// --- one kind --------------------------------------------------------------------------------------------------

void RuntimeMemoryInformationWindow::MarkTwins(std::vector<ObjectSampleRecord>& records)
{
    std::ranges::sort(records, SortsBefore);
    // Each record is compared with its neighbour, so the first of a group stays unmarked: three
    // equal records give two marks. Starting at 1 leaves an empty list alone.
    for (std::size_t i = 1; i < records.size(); ++i) {
        const ObjectSampleRecord& before = records[i - 1];
        records[i].Highlight =
            records[i].Name == before.Name && records[i].Type == before.Type && records[i].Size == before.Size;
    }
}

void RuntimeMemoryInformationWindow::TakeSample()
{
    sampleTime = Now();
    records = kind.find();
    MarkTwins(records);
    // The totals are members and still hold the last sample, so they start again from 0.
    sampleSize = duplicateSize = 0;
    duplicateCount = 0;
    for (const ObjectSampleRecord& record : records) {
        sampleSize += record.Size;
        // Only the surplus counts as duplicate: three equal records of 40 bytes add 120 to the
        // whole size, but 80 and a count of 2 here.
        if (!record.Highlight) continue;
        duplicateSize += record.Size;
        ++duplicateCount;
    }
}

std::string RuntimeMemoryInformationWindow::Headline() const
{
    const std::string all =
        fmt::format("{} {}s ({}) obtained at {}", records.size(), kind.name, FormatByteSize(sampleSize), sampleTime);
    if (duplicateCount == 0) return "<b>" + all + ".</b>";
    return fmt::format("<b>{}, while {} {}s ({}) might be duplicated.</b>", all, duplicateCount, kind.name,
                       FormatByteSize(duplicateSize));
}

void RuntimeMemoryInformationWindow::OnDrawScrollableContent()
{
    Gui::Label("<b>" + kind.name + " Runtime Memory Information</b>");
    const auto box = Gui::Box();
    if (Gui::Button("Take Sample for " + kind.name)) TakeSample();
    if (sampleTime.empty()) return Gui::Label("<b>Please take sample for " + kind.name + " first.</b>");
    Gui::Label(Headline());
    const auto draw = [](const std::string& name, const std::string& type, const std::string& size, bool isTwin) {
        // The type takes 35 percent of the width, up to 240: a room of 500 gives 175, and one of
        // 800 gives 240 instead of 280.
        const float typeWidth = std::min(240.0f, Gui::Room().x * 0.35f);
        const auto row = Gui::Row({0, typeWidth, 80});
        for (const std::string& cell : {name, type, size})
            Gui::Label(isTwin ? "<color=yellow>" + cell + "</color>" : cell);
    };
    if (!records.empty()) draw("<b>" + kind.name + " Name</b>", "<b>Type</b>", "<b>Size</b>", false);
    // The limit holds for the rows alone; the headline still counts all records. As they are
    // sorted, the largest are the ones shown.
    for (std::size_t i = 0; i < records.size() && i < kMostRows; ++i)
        draw(records[i].Name, records[i].Type, FormatByteSize(records[i].Size), records[i].Highlight);
}

}  // namespace console
