#pragma once

#include <array>
#include <concepts>
#include <functional>
#include <type_traits>
#include <utility>

#include "core/messages/MsgDispatcher.h"

namespace core {
namespace detail {

/// Whether a `From` can be given where a `To` is wanted, without a cast and without loss.
template <class From, class To>
concept Fits = std::convertible_to<From, To> && requires { std::type_identity_t<To[]>{std::declval<From>()}; };

/// Stands for an argument where only its type matters.
template <class T>
struct Argument {
    template <class To>
        requires Fits<const T&, To>
    operator To() const;
};

}  // namespace detail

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
        requires(sizeof...(Given) == sizeof...(Args)) && (detail::Fits<Given, Args> && ...)
    void Send(Given&&... given) const
    {
        const std::array<engine::Value, sizeof...(Args)> values{engine::Value(Args(std::forward<Given>(given)))...};
        MsgDispatcher::SendMessage(name, MessageArgs(values));
    }

    template <class Listener>
    static void Tell(const Listener& listener, MessageArgs arguments)
    {
        constexpr bool kWantsNone = std::is_invocable_v<const Listener&>;
        constexpr bool kWantsThese = std::is_invocable_v<const Listener&, detail::Argument<Args>...>;
        static_assert(kWantsNone || kWantsThese, "This listener wants other arguments than the message carries.");
        if (arguments.size() != sizeof...(Args)) return;  // another form of this name
        [&]<std::size_t... I>(std::index_sequence<I...>) {
            if constexpr (kWantsNone)
                listener();
            else if constexpr (kWantsThese)
                listener(arguments[I].template Get<Args>()...);
        }(std::index_sequence_for<Args...>());
    }
    template <auto Method, class T>
    static void Hear(T* object, MessageArgs arguments)
    {
        Tell(std::bind_front(Method, object), arguments);
    }
};

}  // namespace core
