#pragma once

#include <optional>

#include "core/frame/GameFrameEntry.h"
#include "engine/base/Format.h"
#include "ui/lang/LanguageTables.h"

namespace ui {

/// Decides which language the game speaks, and has its texts and pictures by their keys.
///
///     title.SetText(LangModule::I().Get("Common.Rewards"));
class LangModule final : public core::GameFrameModule {
public:
    using ELangType = core::ELangType;
    using LocalELangLibrary = core::LocalELangLibrary;

    static void Describe(engine::TypeBuilder<LangModule>& type) { type.Name("GameFrame.LangModule"); }
    static LangModule& I() { return core::GameFrameEntry::GetModule<LangModule>(); }

    // --- the language
    static inline ELangType LangTypeStatic = ELangType::ZH_CN;  ///< the present one, for who doesn't have the module
    static inline bool IsChinaPhone = true;

    /// Chooses the language, once the framework is ready.
    void SetLocalLangLibrary(LocalELangLibrary library, ELangType defaultLanguage);
    /// What the player has chosen, else what the device speaks, as far as the game has it.
    static ELangType GetAPPLangType(LocalELangLibrary library, ELangType defaultLanguage);
    static bool CheckIsChinaPhone();

    ELangType LangType() const { return language; }
    /// The player's choice: all that shows follows at once, and the next start remembers.
    void SetLangType(ELangType value);

    // --- texts. A key that has none stands for itself.
    std::string Get(const std::string& key);                      ///< "\n" in the table is a new line
    std::string Get(const std::string& key, ELangType language);  ///< as it stands in the table
    std::string GetFormat(const std::string& key, ELangType language, std::span<const engine::Value> values);
    template <class... Values>
    std::string GetFormat(const std::string& key, const Values&... values)
    {
        const engine::Value all[] = {engine::Value(values)...};
        return GetFormat(key, language, std::span<const engine::Value>(all));
    }

    // --- pictures: the names of a sprite and of its atlas, two empty ones if there is none
    using ImagePair = std::vector<std::string>;
    const ImagePair& GetImageData(const std::string& key) { return GetImageData(key, language); }
    const ImagePair& GetImageData(const std::string& key, ELangType language);

    /// In place of the tables of the game.
    void SetLangData(std::optional<core::ConfigTable<LangData>> data);
    void SetImageData(core::ConfigTable<ImageData> data);

    // --- the module
    int Priority() const override { return core::ModulePriority::LangModule; }
    void Init(Arguments arguments) override;
    void Shutdown() override;

private:
    template <class Row>
    struct Table {
        core::ConfigTable<Row> rows;
        bool isLoaded = false;
    };
    template <class Row>
    void Load(Table<Row>& table, const char* asset, const char* kind, const char* progress);

    static inline ELangType defaultLanguage = ELangType::EN;
    static inline LocalELangLibrary library{};

    ELangType language = ELangType::ZH_CN;
    Table<LangData> texts;
    Table<ImageData> images;
};

/// Backslash and "n" become a new line.
std::string WithLineFeeds(std::string text);

}  // namespace ui
