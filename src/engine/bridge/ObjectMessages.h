#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Single.h"
#include "engine/scene/Component.h"

namespace engine {

/// Calls by name to the components of a scene object: messages from the platform, and what templates set. Which methods
/// they reach stands in one table:
///
///     ObjectMessages::Get().Add<&AdsManager::afterVideo>("afterVideo");
class ObjectMessages : public Single<ObjectMessages> {
public:
    /// The method takes the message's text, or nothing.
    template <auto Method>
    void Add(std::string_view name)
    {
        using T = typename ClassOf<decltype(Method)>::Type;
        entries.push_back({std::string(name), &TypeOf<T>(), [](Component& component, const std::string& text) {
                               auto& target = static_cast<T&>(component);
                               if constexpr (std::is_invocable_v<decltype(Method), T&>)
                                   (target.*Method)();
                               else
                                   (target.*Method)(text);
                           }});
    }

    /// Reaches the component of the object that has the method in the next frame's input phase, in the order of
    /// sending. If nobody is there, one line in the log says so. Any thread.
    static void Send(std::string object, std::string method, std::string text = "");

    /// Calls the method at once, on the object's first component that has it. False if there is none.
    bool Call(const SceneObject& object, std::string_view method, const std::string& text) const;

private:
    template <class Method>
    struct ClassOf;
    template <class T, class Signature>
    struct ClassOf<Signature T::*> {
        using Type = T;
    };
    struct Entry {
        std::string name;
        const Type* type;
        void (*call)(Component&, const std::string&);
    };

    std::vector<Entry> entries;
};

}  // namespace engine
