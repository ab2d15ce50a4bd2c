#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/core/Object.h"

namespace engine {

/// What all events share, whatever their arguments: kept out of the template, which is used by the hundred.
class EventBase {
    struct Handler;
    struct HandlerList;

public:
    /// The handle with which a subscription is ended early. Dropping the handle ends nothing; removing twice is
    /// harmless.
    class Subscription {
    public:
        Subscription() = default;
        void Remove();

    private:
        friend class EventBase;
        std::weak_ptr<Handler> _handler;
    };

    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;

    /// Ends all subscriptions of one owner.
    void RemoveAll(const Object* owner);

protected:
    /// The bytes of a pointer to a member function, by which `Remove` knows a handler again.
    using MethodId = std::array<char, 2 * sizeof(void*)>;

    template <class Method>
    static MethodId IdOf(Method method) {
        MethodId id{};
        static_assert(sizeof method <= sizeof id);
        std::memcpy(id.data(), &method, sizeof method);
        return id;
    }

    Subscription AddHandler(const Object* owner, MethodId method, bool once, std::function<void(void*)> call);
    void RemoveHandler(const Object* owner, MethodId method);
    void CallHandlers(void* arguments);

private:
    void DropEnded();

    std::shared_ptr<HandlerList> _list;  // shared with running raises, and copied before it changes under one
};

using Subscription = EventBase::Subscription;

/// Calls its handlers in the order of subscription.
///
/// A raise walks the handlers as they stood when it began: adding and removing count from the next raise, but a
/// handler whose owner is gone is skipped at once. A handler may raise again or destroy the event; what it throws is
/// logged.
template <class... Args>
class Event : public EventBase {
public:
    /// `handler` is a method of the owner or any callable, and takes all of the event's arguments or none.
    template <std::derived_from<Object> Owner, class Function>
    Subscription Add(Owner* owner, Function handler) {
        return Subscribe(owner, std::move(handler), false);
    }

    /// Like `Add`, for the next raise only.
    template <std::derived_from<Object> Owner, class Function>
    Subscription AddOnce(Owner* owner, Function handler) {
        return Subscribe(owner, std::move(handler), true);
    }

    /// Ends the owner's latest subscription of this method, if there is one.
    template <class Method>
    requires std::is_member_function_pointer_v<Method>
    void Remove(const Object* owner, Method method) { RemoveHandler(owner, IdOf(method)); }

    void Raise(Args... args) {
        std::tuple<Args&...> arguments(args...);
        CallHandlers(&arguments);
    }

private:
    template <class Owner, class Function>
    Subscription Subscribe(Owner* owner, Function handler, bool once) {
        MethodId id{};
        if constexpr (std::is_member_function_pointer_v<Function>)
            id = IdOf(handler);
        return AddHandler(owner, id, once, [=, handler = std::move(handler)](void* packed) mutable {
            auto& arguments = *static_cast<std::tuple<Args&...>*>(packed);
            if constexpr (std::is_member_function_pointer_v<Function>)
                Call(handler, arguments, owner);
            else
                Call(handler, arguments);
        });
    }

    template <class Function, class... Self>
    static void Call(Function& handler, std::tuple<Args&...>& arguments, Self... self) {
        if constexpr (std::is_invocable_v<Function&, Self..., Args&...>)
            std::apply([&](Args&... args) { std::invoke(handler, self..., args...); }, arguments);
        else
            std::invoke(handler, self...);
    }
};

}  // namespace engine
