#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

template <class Signature>
class Callback;

/// An (object, operation) pair. Two made from the same pair are equal; one whose object is gone does nothing.
///
///     Callback<void(int)>::To<&Shop::OnGold>(this)         the usual form; also a function that takes the object first
///     Callback<void(int)>(this, [this](int gold) {…})      equal only to its own copies
///     Callback<void(int)>([](int gold) {…})                belongs to nobody and never ends by itself
template <class Result, class... Args>
class Callback<Result(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <auto Method, class T>
    static Callback To(T* object)
    {
        Callback callback;
        callback.owner = object;
        callback.bound = true;
        callback.target = object;
        callback.operation = &kMethod<Method, T>;
        return callback;
    }

    template <class F>
        requires(std::is_invocable_v<F&, Args...> && !std::is_same_v<std::remove_cvref_t<F>, Callback>)
    Callback(F function)
    {
        held = std::make_shared<F>(std::move(function));
        target = held.get();
        operation = &kFunction<F>;
    }

    template <class F>
        requires std::is_invocable_v<F&, Args...>
    Callback(Tracked* owner, F function) : Callback(std::move(function))
    {
        this->owner = owner;
        bound = true;
    }

    /// Whether a call would reach anybody.
    explicit operator bool() const { return operation && (!bound || owner); }

    Result operator()(Args... args) const
    {
        if (!*this) return Result();
        const auto keep = held;  // the function may remove itself while it runs
        return operation->invoke(target, std::forward<Args>(args)...);
    }

    /// For logs: the operation as the compiler writes it.
    std::string_view Name() const { return operation ? operation->name : "none"; }

    friend bool operator==(const Callback& a, const Callback& b)
    {
        return a.target == b.target && a.operation == b.operation;
    }

private:
    struct Operation {
        Result (*invoke)(void*, Args...);
        std::string_view name;
    };
    template <auto Method>
    static constexpr std::string_view NameOf()
    {
        std::string_view name = __PRETTY_FUNCTION__;
        name.remove_prefix(name.find("Method = ") + 9);
        return name.substr(name.starts_with('&') ? 1 : 0, name.size() - (name.starts_with('&') ? 2 : 1));
    }
    template <auto Method, class T>
    static constexpr Operation kMethod{[](void* target, Args... args) -> Result {
                                           return std::invoke(Method, static_cast<T*>(target),
                                                              std::forward<Args>(args)...);
                                       },
                                       NameOf<Method>()};
    template <class F>
    static constexpr Operation kFunction{
        [](void* target, Args... args) -> Result { return (*static_cast<F*>(target))(std::forward<Args>(args)...); },
        "function"};

    Ref<Tracked> owner;
    bool bound = false;
    void* target = nullptr;
    const Operation* operation = nullptr;
    std::shared_ptr<void> held;
};

/// Callbacks called in the order in which they were added; duplicates count. A call reads the list once: who is
/// added or removed meanwhile is so from the next call on. Only a callback whose object is gone is skipped at once.
///
/// A list that tells of a value can tell it at once to who joins:
///
///     CallbackList<void(int)> GoldChangeEvent{[this](auto& tell) { tell(gold); }};
template <class Signature>
class CallbackList;

template <class... Args>
class CallbackList<void(Args...)> {
public:
    using Entry = Callback<void(Args...)>;

    CallbackList() = default;
    explicit CallbackList(std::function<void(const Entry& tell)> present) : present(std::move(present)) {}

    void Add(const Entry& callback)
    {
        Change([&](auto& list) { list.push_back(callback); });
        if (present) present(callback);  // last, since it may leave again, or change the value
    }

    /// Removes the last equal one; false if there is none.
    bool Remove(const Entry& callback)
    {
        const auto last = std::find(entries->rbegin(), entries->rend(), callback);
        if (last == entries->rend()) return false;
        const auto index = entries->rend() - last - 1;
        Change([&](auto& list) { list.erase(list.begin() + index); });
        return true;
    }
    bool Contains(const Entry& callback) const
    {
        return std::find(entries->begin(), entries->end(), callback) != entries->end();
    }
    void Clear() { entries = None(); }
    std::size_t Count() const { return entries->size(); }
    bool Empty() const { return entries->empty(); }

    void operator()(Args... args) const
    {
        const auto snapshot = entries;
        for (const Entry& entry : *snapshot) entry(args...);
    }

private:
    using List = std::vector<Entry>;

    static const std::shared_ptr<List>& None()
    {
        static const auto none = std::make_shared<List>();
        return none;
    }
    template <class Operation>
    void Change(Operation change)
    {
        if (entries.use_count() > 1) entries = std::make_shared<List>(*entries);  // a call is reading it
        change(*entries);
    }

    std::shared_ptr<List> entries = None();
    std::function<void(const Entry&)> present;
};

}  // namespace engine
