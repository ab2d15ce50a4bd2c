/*
 * Keeps an event's subscriptions in a shared list and calls them on a raise. Ending a subscription
 * only marks its handler; marked handlers and those whose owner is gone leave the list at the next
 * raise, or when the list is about to grow. A raise holds a share of the list while it walks, and
 * whatever adds or drops handlers meanwhile works on a copy.
 */
#include "engine/core/Event.h"

#include <algorithm>
#include <ranges>

#include "engine/core/Errors.h"
#include "engine/core/TakeOut.h"

namespace engine {

struct EventBase::Handler {
    Lifetime Owner;
    MethodId Method;
    bool Once;
    std::function<void(void*)> Call;
    bool Removed = false;

    bool HasEnded() const { return Removed || !Owner.IsAlive(); }
};

struct EventBase::HandlerList : std::vector<std::shared_ptr<Handler>> {};

void Subscription::Remove() {
    if (const auto handler = _handler.lock())
        handler->Removed = true;
}

void EventBase::RemoveAll(const Object* owner) {
    if (!_list)
        return;
    // Lifetimes compare by the stage they share, not by address, so a new object at a reused
    // address doesn't match old handlers.
    const Lifetime lifetime(owner);
    for (const auto& handler : *_list)
        handler->Removed |= handler->Owner == lifetime;
}

Subscription EventBase::AddHandler(const Object* owner, MethodId method, bool once, std::function<void(void*)> call) {
    if (!_list)
        _list = std::make_shared<HandlerList>();
    else if (_list.use_count() > 1)
        _list = std::make_shared<HandlerList>(*_list);
    // An event that is seldom raised must not grow with every listener that came and went.
    if (_list->size() == _list->capacity())
        DropEnded();

    // The list is unshared by now: a push into one that a raise is walking could move the elements
    // under its loop.
    _list->push_back(std::make_shared<Handler>(Handler{Lifetime(owner), method, once, std::move(call)}));
    Subscription subscription;
    subscription._handler = _list->back();
    return subscription;
}

void EventBase::RemoveHandler(const Object* owner, MethodId method) {
    if (!_list)
        return;
    const Lifetime lifetime(owner);
    // Searched from the back, so a method that was added twice keeps its earlier subscription.
    for (const auto& handler : std::views::reverse(*_list)) {
        if (!handler->Removed && handler->Owner == lifetime && handler->Method == method) {
            handler->Removed = true;
            return;
        }
    }
}

void EventBase::CallHandlers(void* arguments) {
    if (!_list)
        return;
    DropEnded();
    // From here on `this` may be destroyed by any handler.
    const std::shared_ptr<const HandlerList> snapshot = _list;
    for (const auto& handler : *snapshot) {
        // A handler for one raise is marked before its call, so that a raise from within it
        // doesn't run it again.
        if (!handler->Owner.IsAlive() || (handler->Once && std::exchange(handler->Removed, true)))
            continue;
        Guarded("An event handler", [&] { handler->Call(arguments); });
    }
}

void EventBase::DropEnded() {
    if (std::ranges::none_of(*_list, &Handler::HasEnded))
        return;
    if (_list.use_count() > 1)
        _list = std::make_shared<HandlerList>(*_list);
    TakeOut(*_list, std::mem_fn(&Handler::HasEnded));
}

}  // namespace engine
