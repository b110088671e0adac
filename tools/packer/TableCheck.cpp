/*
 * Reads the tables of a bundle into typed rows, names what is wrong with them by file and line,
 * and lets the program's own rules look at all tables together. TableCheck keeps the rows in
 * `all`, whose callbacks lead back into it: through them a rule complains about a row, looks for
 * an asset, reads a further file or gets a template. Files read for a rule are noted in `inputs`.
 * All tables must be read before the rules are asked, since a rule may compare one with another.
 */
#include "packer/TableCheck.h"

#include "core/data/ContentTables.h"
#include "engine/assets/ContentTypes.h"
#include "engine/base/Files.h"
#include "engine/base/JsonDocument.h"
#include "packer/JsonCheck.h"
#include "packer/TemplateSource.h"
#include "packer/sounds/SoundCheck.h"

namespace packer {
namespace {

using core::TableForm;
using core::TableType;

struct Table {
    std::string file;
    const TableType* type;
    TableType::Rows rows;
    std::vector<const void*> each;
    std::vector<int> lines;  ///< where each row begins
};

std::vector<int> RowLines(std::string_view text, TableForm form)
{
    engine::JsonDocument document(text);
    simdjson::ondemand::object table;
    simdjson::ondemand::array rows;
    const bool found =
        form == TableForm::Rows ? document.Root(rows) : document.Root(table) && !table["Datas"].get_array().get(rows);
    std::vector<int> lines;
    if (!found) return lines;
    for (auto element : rows) {
        simdjson::ondemand::value row;
        if (element.get(row)) break;
        lines.push_back(1 + static_cast<int>(std::count(document.Begin(), row.raw_json_token().data(), '\n')));
    }
    return lines;
}

class TableCheck {
public:
    TableCheck(const Sources& sources, Mistakes& mistakes, std::set<std::string>& inputs)
        : sources(sources), mistakes(mistakes), inputs(inputs)
    {
        // The callbacks hold `this`, so a TableCheck must not be copied or moved. They write
        // this->mistakes and the like because the plain names would mean the constructor's
        // parameters, which they don't capture.
        all.complain = [this](std::string_view table, const void* row, const std::string& problem) {
            Complain(table, row, problem);
        };
        all.miss = [this](std::string_view table, std::string_view field, const std::string& asset) {
            this->mistakes.AddMissing(FileOf(table), field, asset);
        };
        all.hasAsset = [this](const std::string& name, const engine::Type& type) {
            return this->sources.Find(name, type).has_value();
        };
        all.readBeside = [this](const std::string& file) {
            // Noted before it is read, so a file that doesn't exist is noted too.
            this->inputs.insert(file);
            return engine::Files::ReadText(this->sources.Folder() + '/' + file).value_or("");
        };
        all.findTemplate = [this](const std::string& name) { return FindTemplate(name); };
    }

    /// False if it is no JSON.
    bool Read(const Source& source)
    {
        const std::string file = source.name.substr(source.name.rfind('/') + 1), name = file.substr(0, file.find('.'));
        const TableType* type = core::TableTypes::Get().Find(name);
        // A mistake, but still true: only broken JSON keeps the rules from being asked.
        if (!type) return mistakes.Add(source.path, 1, "is no table that the program reads"), true;
        Table& table = tables[name];
        table.file = source.path;
        table.type = type;
        const std::string text = engine::Files::ReadText(sources.Folder() + '/' + source.path).value_or("");
        if (!CheckJson(source.path, text, mistakes)) return false;
        std::vector<engine::RecordError> errors;
        table.rows = type->read(text, type->form, {.errors = &errors});
        for (const auto& error : errors) mistakes.Add(table.file, error.line, error.place + " " + error.problem);
        table.each = type->each(table.rows);
        table.lines = RowLines(text, type->form);
        table.lines.resize(table.each.size(), 1);
        all.lists[name] = table.rows;
        CheckKeys(table);
        return true;
    }

    const core::ContentTables& All() const { return all; }

    void AskRules() const
    {
        for (const auto& rule : core::TableTypes::Get().Rules()) rule(all);
    }

private:
    void CheckKeys(const Table& table)
    {
        std::map<std::string, int> lines;
        for (std::size_t i = 0; i < table.each.size(); ++i) {
            const std::string key = table.type->keyOf(table.each[i]);
            const auto [first, isNew] = lines.emplace(key, table.lines[i]);
            if (!isNew)
                mistakes.Add(table.file, table.lines[i],
                             fmt::format("row {} is there already, in line {}", key, first->second));
        }
    }

    /// Beside the others, if there is no such table.
    std::string FileOf(std::string_view table) const
    {
        const auto found = tables.find(table);
        return found == tables.end() ? fmt::format("Data/Config/{}.json", table) : found->second.file;
    }

    void Complain(std::string_view name, const void* row, const std::string& problem)
    {
        const auto found = tables.find(name);
        if (!row || found == tables.end()) return mistakes.Add(FileOf(name), 1, problem);
        const Table& table = found->second;
        const auto index = std::ranges::find(table.each, row) - table.each.begin();
        mistakes.Add(table.file, table.lines.at(index), fmt::format("row {} {}", table.type->keyOf(row), problem));
    }

    /// Its own mistakes are named when it is packed.
    const engine::SceneObject* FindTemplate(const std::string& name)
    {
        // Each name is looked up once, and a failure is remembered as null. The map owns the
        // templates, so the pointers hold as long as this object.
        const auto [known, isNew] = templates.try_emplace(name);
        const Source* source = isNew ? sources.FindSource(name, engine::TypeOf<engine::Template>()) : nullptr;
        if (!source) return known->second.get();
        Mistakes elsewhere;
        const engine::TemplateObject root = ReadTemplateSource(sources, *source, elsewhere, inputs);
        known->second = engine::BuildTemplate(root, [this](const engine::ValueType& type, void* field, auto text) {
            return LoadRecord(type, field, text);
        });
        return known->second.get();
    }

    /// Pictures and the like are of no use to a rule.
    bool LoadRecord(const engine::ValueType& type, void* field, std::string_view name)
    {
        const Source* source = sources.FindSource(name, *type.type());
        const engine::AssetKind* kind = source ? engine::ContentTypes::Get().FindKind(source->kind) : nullptr;
        // For a picture it is enough that it exists: the field stays as it is, and true says that
        // the name was right. Only records are loaded, as rules may read their fields.
        if (!kind || !kind->isRecord) return source != nullptr;
        inputs.insert(source->path);
        const std::string text = sources.ReadText(source->path, mistakes);
        return type.setAsset(field, kind->load({source->name, source->kind, text, {}}));
    }

    const Sources& sources;
    Mistakes& mistakes;
    std::set<std::string>& inputs;
    std::map<std::string, Table, std::less<>> tables;
    std::map<std::string, std::unique_ptr<engine::SceneObject>> templates;
    core::ContentTables all;
};

}  // namespace

// Checks what one table shows by itself, such as its JSON, its fields and double keys. The rules
// aren't asked, since they need the other tables.
void CheckTable(const Sources& sources, const Source& source, Mistakes& mistakes)
{
    std::set<std::string> none;
    TableCheck(sources, mistakes, none).Read(source);
}

std::vector<std::string> CheckTables(const Sources& sources, const SourceBundle& bundle, Mistakes& mistakes,
                                     std::set<std::string>& inputs, const SoundStore* sounds)
{
    TableCheck check(sources, mistakes, inputs);
    bool isWhole = true;
    // &= calls Read() even after a failure, so the mistakes of all tables are named at once.
    for (const Source& source : bundle.assets) isWhole &= check.Read(source);
    if (isWhole) check.AskRules();  // else they would miss all that the broken table has
    // Without a store of sounds the list is empty.
    return sounds ? CheckSounds(check.All(), sources, *sounds, inputs) : std::vector<std::string>();
}

}  // namespace packer
