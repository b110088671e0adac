#include "engine/bridge/JavaBridge.h"

namespace engine {

JavaObject::JavaObject(std::string_view className) : standIn(JavaBridge::Get().Find(className))
{
    if (!standIn) throw JavaError("no Java class " + std::string(className));
}

const JavaClass& JavaObject::StandIn() const
{
    if (standIn) return *standIn;
    throw JavaError("a Java object is none");
}

JavaClass& JavaClass::Field(std::string_view field, JavaValue value)
{
    fields.insert_or_assign(std::string(field), std::move(value));
    return *this;
}

void JavaClass::Add(std::string_view method, Overload overload)
{
    const auto [first, end] = methods.equal_range(method);
    // Types are places in `JavaValue`: an overload taking an int is {2} and one taking a long is
    // {3}, so both stay side by side.
    const auto same = std::find_if(first, end, [&](const auto& entry) { return entry.second.types == overload.types; });
    if (same != end)
        same->second = std::move(overload);
    else
        methods.emplace(method, std::move(overload));
}

JavaValue JavaClass::Call(std::string_view method, std::vector<JavaValue> arguments) const
{
    const auto [first, end] = methods.equal_range(method);
    const auto fits = std::find_if(first, end, [&](const auto& entry) {
        // Comparing both ranges to their ends also compares their lengths, so a missing or surplus
        // argument finds no overload.
        return std::equal(arguments.begin(), arguments.end(), entry.second.types.begin(), entry.second.types.end(),
                          [](const JavaValue& argument, std::size_t type) { return argument.index() == type; });
    });
    if (fits != end) return fits->second.call(arguments);
    throw JavaError("no Java method " + name + '.' + std::string(method) + " for these arguments");
}

const JavaValue& JavaClass::GetField(std::string_view field) const
{
    if (const auto found = fields.find(field); found != fields.end()) return found->second;
    throw JavaError("no Java field " + name + '.' + std::string(field));
}

JavaClass& JavaBridge::Define(std::string_view className)
{
    const auto known = classes.find(className);
    // A second mention gets the same class, so several callers can add methods to it.
    if (known != classes.end()) return *known->second;
    std::string name(className);
    return *classes.emplace(name, std::make_shared<JavaClass>(name)).first->second;
}

std::shared_ptr<const JavaClass> JavaBridge::Find(std::string_view className) const
{
    const auto found = classes.find(className);
    return found == classes.end() ? nullptr : found->second;
}

}  // namespace engine
