#pragma once

#include <functional>

#include "console/pages/ScrollableDebuggerWindowBase.h"
#include "engine/base/DateTime.h"
#include "engine/base/Type.h"
#include "engine/scene/Object.h"

namespace console {

/// One thing in memory, as a sample has found it.
struct ObjectSampleRecord {
    std::string Name, Type;
    std::int64_t Size = 0;
    bool Highlight = false;  ///< seems to be there twice
};

/// What stands in memory of one kind. Objects of the engine, or what their table tells of others.
struct ObjectKind {
    std::string name;
    std::function<std::vector<ObjectSampleRecord>()> find;

    template <class T>
    static ObjectKind Of()
    {
        return Of(engine::TypeOf<T>().Name(),
                  [](const engine::Object& object) { return dynamic_cast<const T*>(&object) != nullptr; });
    }
    static ObjectKind Of(std::string_view name, bool (*fits)(const engine::Object&));
    static ObjectKind Shaders();
    /// Assets of the game's own classes.
    static ObjectKind Data();
};

/// How many objects of each class there are, and what they take. Nothing is measured before the button is pressed.
class RuntimeMemorySummaryWindow final : public ScrollableDebuggerWindowBase {
public:
    struct TypeSummaryRecord {
        std::string Name;
        int Count = 0;
        std::int64_t Size = 0;
    };
    static std::vector<TypeSummaryRecord> Summarize(const std::vector<ObjectSampleRecord>& objects);

protected:
    void OnDrawScrollableContent() override;

private:
    void TakeSample();

    std::vector<TypeSummaryRecord> records;
    std::string sampleTime;  ///< empty before the first sample
    int sampleCount = 0;
    std::int64_t sampleSize = 0;
};

/// The objects of one kind, the largest first.
class RuntimeMemoryInformationWindow final : public ScrollableDebuggerWindowBase {
public:
    explicit RuntimeMemoryInformationWindow(ObjectKind kind) : kind(std::move(kind)) {}

    /// Sorts them and marks each that equals the one before.
    static void MarkTwins(std::vector<ObjectSampleRecord>& records);

protected:
    void OnDrawScrollableContent() override;

private:
    static constexpr int kMostRows = 300;
    void TakeSample();
    std::string Headline() const;

    ObjectKind kind;
    std::vector<ObjectSampleRecord> records;
    std::string sampleTime;
    std::int64_t sampleSize = 0, duplicateSize = 0;
    int duplicateCount = 0;
};

}  // namespace console
