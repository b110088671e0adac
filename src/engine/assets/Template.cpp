/*
 * Carries a tree of `TemplateObject`s to bytes, back from bytes, and on to live objects. `Write`
 * and `Read` walk the tree in the same order, an object before its children, and nothing in the
 * bytes tells `Read` which value comes next, so the two must change together. `BuildTemplate` goes
 * over the tree in passes: `Make` creates objects and components, then `Fill` reads fields and
 * `CheckNeeds` looks for companions, both led by the list `parts` that `Make` leaves.
 */
#include "engine/assets/Template.h"

#include "engine/assets/Bytes.h"
#include "engine/assets/ContentTypes.h"
#include "engine/base/Log.h"
#include "engine/scene/Companion.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void TemplateObject::Describe(TypeBuilder<TemplateObject>& type)
{
    type.Name("Engine.SceneObject")  // for messages
        .Field<&TemplateObject::name>("name")
        .Field<&TemplateObject::tag>("tag")
        .Field<&TemplateObject::layer>("layer")
        .Field<&TemplateObject::active>("active")
        .Field<&TemplateObject::position>("position")
        .Field<&TemplateObject::rotation>("rotation")
        .Field<&TemplateObject::scale>("scale")
        .Unstored<&TemplateObject::components>("components")
        .Unstored<&TemplateObject::children>("children")
        .Unstored<&TemplateObject::file>("file")
        .Unstored<&TemplateObject::line>("line");
}

// --- stored form -----------------------------------------------------------------------------------------------

namespace {

// The root is at depth 0, so an object at depth 200 is still read, but the bytes fail if it has a
// child: 201 levels at most.
constexpr int kDeepest = 200;  // no tree of people's making is as deep; damaged bytes may be

void Write(ByteWriter& to, const TemplateObject& object)
{
    for (const std::string* text : {&object.name, &object.tag, &object.layer}) to.Text(*text);
    to.Number(object.active);
    for (const glm::vec3* vector : {&object.position, &object.rotation, &object.scale})
        for (int i = 0; i < 3; ++i) to.Float((*vector)[i]);
    to.Number(object.components.size());
    for (const auto& component : object.components) {
        to.Text(component.type);
        to.Number(component.fields.size());
        for (const auto& fields : component.fields) {
            to.Text(fields.json);
            to.Number(fields.up);
        }
    }
    to.Number(object.children.size());
    for (const TemplateObject& child : object.children) Write(to, child);
}

// What `depth` counts is the steps from the root. On false `object` may be half filled, so the
// caller can't use it.
bool Read(ByteReader& from, TemplateObject& object, int depth)
{
    for (std::string* text : {&object.name, &object.tag, &object.layer}) *text = from.Text();
    object.active = from.Number() != 0;
    for (glm::vec3* vector : {&object.position, &object.rotation, &object.scale})
        for (int i = 0; i < 3; ++i) (*vector)[i] = from.Float();
    object.components.resize(from.Count());
    for (auto& component : object.components) {
        component.type = from.Text();
        component.fields.resize(from.Count());
        for (auto& fields : component.fields) {
            fields.json = from.Text();
            fields.up = static_cast<int>(from.Number());
        }
    }
    // One by one: sizes that lie on each level would fill the memory.
    for (std::size_t left = from.Count(); left > 0; --left)
        if (depth == kDeepest || !Read(from, object.children.emplace_back(), depth + 1)) return false;
    // The reads above go on after a failure, with nothing checked in between; this one question
    // covers them. A child that failed has ended the loop already.
    return !from.Failed();
}

}  // namespace

std::string WriteTemplate(const TemplateObject& root)
{
    ByteWriter writer;
    Write(writer, root);
    return std::move(writer.bytes);
}

bool ReadTemplate(std::string_view bytes, TemplateObject& root)
{
    ByteReader reader(bytes);
    // Bytes left over count as a failure too, even if the tree before them was whole.
    return Read(reader, root, 0) && reader.AtEnd();
}

// --- objects ---------------------------------------------------------------------------------------------------

namespace {

/// Makes all objects and components before it reads a field, so that references may point anywhere.
class TemplateBuilder {
public:
    TemplateBuilder(const AssetLinker& linkAsset, std::vector<TemplateError>* errors)
        : linkAsset(linkAsset), errors(errors)
    {
    }

    // Good for one call, since `parts` is never emptied. `source` must stay unchanged until the
    // end, as `parts` points into it.
    std::unique_ptr<SceneObject> Build(const TemplateObject& source)
    {
        std::unique_ptr<SceneObject> root = SceneObject::CreatePrototype(source.name);
        Make(source, *root);
        for (const auto& [component, part] : parts) Fill(*component, *part);
        for (const auto& [component, part] : parts) CheckNeeds(*component, *part);
        return root;
    }

private:
    void Make(const TemplateObject& source, SceneObject& object)
    {
        object.SetTag(source.tag);
        if (const int layer = Layers::Index(source.layer); layer >= 0) object.SetLayer(layer);
        if (!source.active) object.SetActive(false);
        object.transform.SetLocalPosition(source.position);
        object.transform.SetLocalEuler(source.rotation);
        object.transform.SetLocalScale(source.scale);
        for (const auto& part : source.components) {
            const Type* type = ContentTypes::Get().components.Find(part.type);
            // An unknown type costs only this component: its object and the others are made as
            // usual. The report takes the first piece of fields, if there is one, as the place in
            // the source.
            if (type)
                parts.emplace_back(&object.AddComponent(*type), &part);
            else
                Report(object, part.type, part.fields.empty() ? nullptr : &part.fields.front(),
                       {1, "", "is no component"});
        }
        for (const TemplateObject& child : source.children) Make(child, SceneObject::Create(child.name, &object));
    }

    void Fill(Component& component, const TemplateObject::Part& part)
    {
        for (const auto& fields : part.fields) {
            std::vector<RecordError> wrong;
            RecordReading reading;
            if (errors) reading.errors = &wrong;
            // Paths to objects count from `up` parents above, and `up` can differ from piece to
            // piece, so the link is made anew for each.
            reading.link = [&](const ValueType& type, void* field, std::string_view name) {
                if (type.kind == ValueKind::Asset) return linkAsset(type, field, name);
                return LinkObject(component.GetObject(), fields.up, type, field, name);
            };
            // The address of the whole object, not of its `Component` part: the two may differ,
            // and an untyped pointer can't be put right later.
            void* record = dynamic_cast<void*>(&component);
            if (!ReadRecord(component.GetType(), record, fields.json, reading))
                wrong.push_back({1, "", "is no record"});
            for (RecordError& error : wrong)
                Report(component.GetObject(), component.GetType().Name(), &fields, std::move(error));
        }
    }

    // Looks only at the same object, and after `Make`, so the order of its components doesn't
    // matter. A component whose need isn't met stays; it is just reported.
    void CheckNeeds(const Component& component, const TemplateObject::Part& part)
    {
        const auto* companion = dynamic_cast<const Companion*>(&component);
        if (!companion) return;
        const Type& needed = companion->Needs();
        const auto& others = component.GetObject().Components();
        if (std::none_of(others.begin(), others.end(), [&](const auto& other) { return other->GetType().Is(needed); }))
            Report(component.GetObject(), component.GetType().Name(), part.fields.empty() ? nullptr : &part.fields[0],
                   {1, "", fmt::format("needs the component {} beside it", needed.Name())});
    }

    /// By the path below the template's root; "" is the root itself. A field for a component takes the first that fits.
    static bool LinkObject(SceneObject& from, int up, const ValueType& type, void* field, std::string_view path)
    {
        // With `up` 1 and the path "Slider", a field in "LoadingUI/Panel" leads to
        // "LoadingUI/Slider". If the parents run out on the way, there is no object and the link
        // fails.
        SceneObject* object = &from;
        for (; up > 0 && object; --up) object = object->Parent();
        if (object && !path.empty()) object = object->Find(path);
        if (!object) return false;
        // The object itself goes first; a field that won't take it is offered its components in
        // order.
        if (type.setReference(field, object)) return true;
        return std::any_of(object->Components().begin(), object->Components().end(),
                           [&](const auto& component) { return type.setReference(field, component.get()); });
    }

    void Report(const SceneObject& object, std::string_view component, const TemplateObject::Fields* fields,
                RecordError error)
    {
        // Path and name are copied, but `fields` still points into the source tree, so the errors
        // can't be used in full once that is gone.
        if (errors) errors->push_back({object.Path(), std::string(component), fields, std::move(error)});
    }

    const AssetLinker& linkAsset;
    std::vector<TemplateError>* errors;
    std::vector<std::pair<Component*, const TemplateObject::Part*>> parts;
};

}  // namespace

std::unique_ptr<SceneObject> BuildTemplate(const TemplateObject& root, const AssetLinker& linkAsset,
                                           std::vector<TemplateError>* errors)
{
    return TemplateBuilder(linkAsset, errors).Build(root);
}

}  // namespace engine
