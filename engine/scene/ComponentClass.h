#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Parse.h"
#include "engine/scene/Node.h"

/// Makes a described component class known to templates, clips and `Node::Add`. `COMPONENT` stands in the class's .cpp.
#define COMPONENT(Type) \
    [[maybe_unused]] static const bool Type##IsKnown = ::engine::ComponentClass::Register<Type>(#Type, false);

/// Like `COMPONENT`, for a class that a template adds to a node by merely giving one of its fields.
#define IMPLIED_COMPONENT(Type) \
    [[maybe_unused]] static const bool Type##IsKnown = ::engine::ComponentClass::Register<Type>(#Type, true);

namespace engine {

/// A described field of a component class: a value, or a slot that points to nodes or components.
struct Field {
    std::string_view Name;
    bool IsRequired = false;
    const std::type_info* Type = nullptr;
    void* (*Address)(Component& component) = nullptr;

    // Only for values
    void (*Parse)(std::string_view text, void* field) = nullptr;
    void (*Copy)(const void* from, void* to) = nullptr;

    // Only for slots: `Ref<T>`, which is required, `OptionalRef<T>` and `std::vector<Ref<T>>`
    /// Points the slot at the target, or adds the target to the list. A node stands for its component of the slot's
    /// class; false if it has none.
    bool (*Fill)(void* field, Object& target) = nullptr;
    std::vector<Object*> (*Targets)(const void* field) = nullptr;

    bool IsSlot() const { return Fill != nullptr; }

    /// The field of one component; null unless it is a T.
    template <class T>
    T* As(Component& component) const {
        return *Type == typeid(T) ? static_cast<T*>(Address(component)) : nullptr;
    }
};

/// A component class as templates and clips know it.
struct ComponentClass {
    struct Method {
        std::string_view Name;
        void (*Call)(Component& component);
    };

    std::string_view Name;
    bool IsImplied = false;
    std::unique_ptr<Component> (*Make)() = nullptr;
    std::vector<Field> Fields;
    std::vector<Method> Methods;

    /// The field of this name, in any spelling: "item-spacing" finds `_itemSpacing`. Null if there is none.
    const Field* FindField(std::string_view name) const;
    const Method* FindMethod(std::string_view name) const;

    static const ComponentClass* Find(std::string_view name);
    static const ComponentClass* Find(const std::type_info& type);
    /// All known classes, sorted by name.
    static std::vector<const ComponentClass*> All();

    template <Described T>
    static bool Register(std::string_view name, bool isImplied);

private:
    static void Add(const std::type_info& type, ComponentClass description);
};

namespace detail {

template <class T>
T* SlotTarget(Object& target) {
    if (T* direct = dynamic_cast<T*>(&target))
        return direct;
    Node* node = dynamic_cast<Node*>(&target);
    return node ? node->Get<T>() : nullptr;
}

template <class T>
void DescribeAccess(Field& field, std::type_identity<T>) {
    field.Parse = [](std::string_view text, void* value) { Parse(text, *static_cast<T*>(value)); };
    field.Copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
}

template <class T>
void DescribeAccess(Field& field, std::type_identity<Ref<T>>) {
    field.Fill = [](void* slot, Object& target) {
        T* found = SlotTarget<T>(target);
        if (found)
            *static_cast<Ref<T>*>(slot) = found;
        return found != nullptr;
    };
    field.Targets = [](const void* slot) {
        T* target = *static_cast<const Ref<T>*>(slot);
        return target ? std::vector<Object*>(1, target) : std::vector<Object*>();
    };
}

template <class T>
void DescribeAccess(Field& field, std::type_identity<OptionalRef<T>>) {
    DescribeAccess(field, std::type_identity<Ref<T>>{});
}

template <class T>
void DescribeAccess(Field& field, std::type_identity<std::vector<Ref<T>>>) {
    field.Fill = [](void* slots, Object& target) {
        T* found = SlotTarget<T>(target);
        if (found)
            static_cast<std::vector<Ref<T>>*>(slots)->emplace_back(found);
        return found != nullptr;
    };
    field.Targets = [](const void* slots) {
        std::vector<Object*> targets;
        for (T* target : *static_cast<const std::vector<Ref<T>>*>(slots)) {
            if (target)
                targets.push_back(target);
        }
        return targets;
    };
}

}  // namespace detail

template <Described T>
bool ComponentClass::Register(std::string_view name, bool isImplied) {
    ComponentClass description{name, isImplied, []() -> std::unique_ptr<Component> { return std::make_unique<T>(); }};

    ForEachMember<T>([&]<class Member>(Member) {
        using Value = std::remove_reference_t<decltype(std::declval<T&>().*Member::pointer)>;
        Field field{Member::name, IsInstanceOf<Value, Ref> || IsRequired<T>(Member::name), &typeid(Value),
                    [](Component& component) -> void* { return &(static_cast<T&>(component).*Member::pointer); }};
        detail::DescribeAccess(field, std::type_identity<Value>{});
        description.Fields.push_back(field);
    });

    using namespace boost::describe;
    using Functions = describe_members<T, mod_any_access | mod_inherited | mod_function>;
    boost::mp11::mp_for_each<Functions>([&]<class Member>(Member) {
        description.Methods.push_back(
            {Member::name, [](Component& component) { (static_cast<T&>(component).*Member::pointer)(); }});
    });

    Add(typeid(T), std::move(description));
    return true;
}

}  // namespace engine
