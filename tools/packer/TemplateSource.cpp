/*
 * Builds a tree of TemplateObjects from JSON. ReadObject lays one JSON object over whatever its
 * target already holds, and a "template" member first runs ReadFile on that same target, so that
 * what stands beside it comes on top. The stack of open files gives mistakes their file and line,
 * and it finds templates that contain themselves. Mistakes are noted, and reading goes on with
 * what is left.
 */
#include "packer/TemplateSource.h"

#include "engine/assets/ContentTypes.h"
#include "engine/base/Files.h"
#include "engine/base/JsonDocument.h"
#include "engine/base/JsonText.h"
#include "engine/scene/Layers.h"

namespace packer {
namespace {

using engine::ContentTypes;
using engine::TemplateObject;
using Json = simdjson::ondemand::value;
using JsonObject = simdjson::ondemand::object;

class TemplateReader {
public:
    TemplateReader(const Sources& sources, Mistakes& mistakes, std::set<std::string>& inputs)
        : sources(sources), mistakes(mistakes), inputs(inputs)
    {
    }

    void ReadFile(const std::string& path, TemplateObject& root)
    {
        // Noted before the text is read, so that a file that can't be read counts as an input,
        // too.
        inputs.insert(path);
        root.file = path;
        const std::string text = sources.ReadText(path, mistakes);
        if (text.empty()) return;  // it is no JSON
        engine::JsonDocument document(text);
        // The range lies in the document's buffer, because LineOf counts from there to a token. It
        // ends with the document, so the entry goes before this method returns.
        files.push_back({path, document.Begin(), document.Begin() + text.size()});
        JsonObject object;
        if (document.Root(object))
            ReadObject(object, root, 0);
        else
            Add(1, "is no JSON object");
        files.pop_back();
    }

private:
    /// A file that is being read, below those that place it.
    struct File {
        std::string path;
        const char* begin;
        const char* end;

        int LineOf(const char* place) const
        {
            return 1 + static_cast<int>(std::count(begin, std::clamp(place, begin, end), '\n'));
        }
    };

    void ReadObject(JsonObject& object, TemplateObject& to, int depth)
    {
        // The template comes first wherever its key stands. The search has moved the object on, so
        // it is reset before its members are read in order.
        Json placing;
        if (!object["template"].get(placing)) PlaceTemplate(placing, to);
        // Only children that were there before this object's own list can be changed by name; two
        // of the same name in one list stay two. In a "Buy" that places a button with a "Text",
        // the count is 1, and a child "Text" adds its fields to that one.
        const std::size_t placedChildren = to.children.size();
        object.reset();
        for (auto member : object) {
            const std::string key(member.unescaped_key().value());
            Json value = member.value();
            if (key == "children")
                ReadChildren(value, to, placedChildren, depth);
            else if (key != "template")
                ReadMember(key, simdjson::to_json_string(value).value(), to, depth);
        }
    }

    void PlaceTemplate(Json& placing, TemplateObject& to)
    {
        const int line = files.back().LineOf(placing.raw_json_token().data());
        std::string_view text;
        if (placing.get_string().get(text)) return Add(line, "template is no text");
        const std::string name(text);
        const Source* source = sources.FindSource(name, engine::TypeOf<engine::Template>());
        if (!source) return Add(line, "places \"" + name + "\", which isn't there");
        // Only files that are still open count: a template may be placed twice side by side, but
        // not within itself.
        for (const File& file : files)
            if (file.path == source->path) return Add(line, "contains itself by way of \"" + name + "\"");
        ReadFile(source->path, to);
    }

    void ReadChildren(Json& json, TemplateObject& to, std::size_t placedChildren, int depth)
    {
        const int line = files.back().LineOf(json.raw_json_token().data());
        simdjson::ondemand::array children;
        if (json.get_array().get(children)) return Add(line, "children is no list");
        for (auto element : children) {
            Json child = element.value();
            ReadChild(child, to, placedChildren, depth);
        }
    }

    void ReadChild(Json& json, TemplateObject& to, std::size_t placedChildren, int depth)
    {
        const int line = files.back().LineOf(json.raw_json_token().data());
        JsonObject object;
        if (json.get_object().get(object)) return Add(line, "has a child that is no object");
        std::string_view name;
        const bool named = !object["name"].get_string().get(name);
        const auto end = to.children.begin() + placedChildren;
        const auto same = std::find_if(to.children.begin(), end, [&](auto& each) { return each.name == name; });
        // The reference stays good, as ReadObject adds only to the children of place and not to
        // this list.
        TemplateObject& place = named && same != end ? *same : to.children.emplace_back();
        object.reset();
        ReadObject(object, place, depth + 1);
        place.file = files.back().path;  // not that of the template that it places
        place.line = line;
    }

    void ReadMember(const std::string& key, std::string_view json, TemplateObject& to, int depth)
    {
        const int line = files.back().LineOf(json.data());
        const engine::Shorthand* shorthand = ContentTypes::Get().FindShorthand(key);
        const bool isComponent = key.front() >= 'A' && key.front() <= 'Z';
        // A capitalised key can be a shorthand as well: with an object it is a component and its
        // fields, with anything else, such as a list, it is expanded.
        if (shorthand && !(isComponent && json.starts_with('{'))) {
            const std::string record = shorthand->expand(json);
            if (record.empty()) return Add(line, to.name + " " + key + " can't be read");
            AddFields(std::string(shorthand->component->Name()), {record, depth, files.back().path, line}, to);
        } else if (isComponent) {
            AddFields(key, {std::string(json), depth, files.back().path, line}, to);
        } else {
            ReadOwnField(key, json, line, to);
        }
    }

    static void AddFields(const std::string& type, TemplateObject::Fields fields, TemplateObject& to)
    {
        // A type gets one entry, and its records keep the order of reading: those of a placed
        // template come before those that change them, each with its own file and line.
        auto part =
            std::find_if(to.components.begin(), to.components.end(), [&](auto& each) { return each.type == type; });
        if (part == to.components.end()) part = to.components.insert(part, {type, {}});
        part->fields.push_back(std::move(fields));
    }

    void ReadOwnField(const std::string& key, std::string_view json, int line, TemplateObject& to)
    {
        // One member becomes a record of its own, as {"active":false}, so that its errors get its
        // line.
        std::string record = "{";
        engine::AppendJson(record, key);
        record.append(":").append(json).append("}");
        std::vector<engine::RecordError> errors;
        engine::ReadRecord(engine::TypeOf<TemplateObject>(), &to, record, {.errors = &errors});
        for (const auto& error : errors) Add(line, to.name + " " + error.place + " " + error.problem);
        if (key == "layer" && engine::Layers::Index(to.layer) < 0)
            Add(line, to.name + " layer doesn't know \"" + to.layer + "\"");
    }

    void Add(int line, const std::string& text) { mistakes.Add(files.back().path, line, text); }

    const Sources& sources;
    Mistakes& mistakes;
    std::set<std::string>& inputs;
    std::vector<File> files;
};

}  // namespace

TemplateObject ReadTemplateSource(const Sources& sources, const Source& source, Mistakes& mistakes,
                                  std::set<std::string>& inputs)
{
    TemplateObject root;
    TemplateReader(sources, mistakes, inputs).ReadFile(source.path, root);
    // "UI/Common/Button" gives "Button"; without a slash, rfind + 1 wraps to 0 and the whole name
    // is used. Only the outermost root gets this name.
    const auto name = std::string_view(source.name).substr(source.name.rfind('/') + 1);
    if (root.name.empty()) root.name = name.substr(0, name.find('.'));
    return root;
}

}  // namespace packer
