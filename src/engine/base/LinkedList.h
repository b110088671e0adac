#pragma once

#include <cstddef>

namespace engine {

template <class T>
class LinkedList;

/// A place in a `LinkedList`, built into the object itself: joining and leaving allocate nothing, and an object that
/// is destroyed leaves by itself.
class Link {
public:
    Link() = default;
    Link(const Link&) = delete;
    Link& operator=(const Link&) = delete;
    ~Link() { Leave(); }

    bool IsLinked() const { return next != nullptr; }
    void Leave()
    {
        if (!next) return;
        previous->next = next;
        next->previous = previous;
        previous = next = nullptr;
    }

private:
    template <class T>
    friend class LinkedList;
    void JoinBefore(Link& place)
    {
        Leave();
        previous = place.previous;
        next = &place;
        previous->next = this;
        place.previous = this;
    }
    Link* previous = nullptr;
    Link* next = nullptr;
};

/// Owns nothing. T derives from `Link`.
template <class T>
class LinkedList {
public:
    LinkedList() { end.previous = end.next = &end; }
    LinkedList(const LinkedList&) = delete;
    LinkedList& operator=(const LinkedList&) = delete;
    ~LinkedList()
    {
        while (!Empty()) end.next->Leave();
        end.previous = end.next = nullptr;
    }

    bool Empty() const { return end.next == &end; }
    std::size_t Count() const
    {
        std::size_t count = 0;
        for (const Link* each = end.next; each != &end; each = each->next) ++count;
        return count;
    }
    /// Each item that stands here now. Whoever leaves meanwhile is passed over, whoever joins waits for the next call.
    template <class Visit>
    void ForEachNow(Visit visit)
    {
        LinkedList due;
        due.Take(*this);
        while (T* each = due.PopFirst()) {
            Append(*each);
            visit(*each);
        }
    }
    /// The list stays as it is meanwhile.
    template <class Visit>
    void ForEach(Visit visit) const
    {
        for (const Link* each = end.next; each != &end; each = each->next) visit(*static_cast<const T*>(each));
    }
    T* First() const { return Empty() ? nullptr : static_cast<T*>(end.next); }
    void Append(T& item) { static_cast<Link&>(item).JoinBefore(end); }
    T* PopFirst()
    {
        T* first = First();
        if (first) static_cast<Link*>(first)->Leave();
        return first;
    }
    /// Moves all items of the other list behind those of this one.
    void Take(LinkedList& other)
    {
        if (other.Empty()) return;
        Link* first = other.end.next;
        Link* last = other.end.previous;
        other.end.previous = other.end.next = &other.end;
        first->previous = end.previous;
        end.previous->next = first;
        last->next = &end;
        end.previous = last;
    }

private:
    Link end;
};

}  // namespace engine
