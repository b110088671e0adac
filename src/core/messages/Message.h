#pragma once

#include <array>
#include <type_traits>

#include "core/messages/MsgDispatcher.h"

namespace core {

/// A message that says what it carries, so that a wrong argument doesn't build:
///
///     static constexpr core::Message<int, float> SpeedUp{"SpeedUp"};      kind of role, by how much
///     SpeedUp.Send(role, 0.5f);
///     listeners.Add<&Staff::OnSpeedUp>(this, SpeedUp);                    void OnSpeedUp(int role, float increase)
///
/// A listener may also take no argument at all. Two messages may share a name if they carry different numbers of
/// arguments: each listener hears the form that it asked for.
template <class... Args>
struct Message {
    std::string_view name;

    template <class... Given>
        requires(sizeof...(Given) == sizeof...(Args))
    void Send(Given&&... given) const
    {
        const std::array<engine::Value, sizeof...(Args)> values{engine::Value(Args{std::forward<Given>(given)})...};
        MsgDispatcher::SendMessage(name, MessageArgs(values));
    }

    template <auto Method, class T>
    static void Hear(T* object, MessageArgs arguments)
    {
        if (arguments.size() != sizeof...(Args)) return;  // another form of this name
        [&]<std::size_t... I>(std::index_sequence<I...>) {
            if constexpr (std::is_invocable_v<decltype(Method), T*>)
                std::invoke(Method, object);
            else
                std::invoke(Method, object, arguments[I].template Get<Args>()...);
        }(std::index_sequence_for<Args...>());
    }
};

}  // namespace core
