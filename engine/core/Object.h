#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

class Object;

/// Tells whether an Object is still there, also after its memory is gone. Every registration keeps that of its owner.
class Lifetime {
public:
    Lifetime() = default;
    explicit Lifetime(const Object* object);

    bool IsAlive() const { return _stage && *_stage == Stage::Alive; }
    /// Whether the object is alive, or just now runs its last hooks: these may still reach what goes together with it.
    bool IsReachable() const { return _stage && *_stage != Stage::Gone; }

    bool operator==(const Lifetime&) const = default;

private:
    friend class Object;
    enum class Stage : char { Alive, Leaving, Gone };

    std::shared_ptr<Stage> _stage;
};

/// Whatever can be called back or pointed to. When it goes, its registrations end and its `Ref`s are empty.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    bool IsAlive() const { return _lifetime.IsAlive(); }

    /// Takes over an object made with `new`: it is gone at once, and destroyed at the end of the frame.
    static void Release(Object* object);
    /// Called at the end of each frame: runs the last hooks and the destructors of all that was released.
    static void DestroyReleased();

protected:
    /// Adds the objects that go together with this one.
    virtual void CollectParts(std::vector<Object*>& /*parts*/) {}
    /// Runs at the end of the frame in which the object was released, before its destructor.
    virtual void Leave() {}

private:
    friend class Lifetime;
    std::vector<Object*> WithParts();

    Lifetime _lifetime;
};

inline Lifetime::Lifetime(const Object* object) : _stage(object ? object->_lifetime._stage : nullptr) {}

[[noreturn]] void ThrowEmptyRef();

/// Points to an Object and is empty once that is gone. `->` on an empty one throws. T may be only declared.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <std::derived_from<Object> U>
    requires std::convertible_to<U*, T*> Ref(U* object) : _object(object), _lifetime(object) {}
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other) : Ref(other.Get()) {}

    T* Get() const { return _lifetime.IsReachable() ? _object : nullptr; }
    operator T*() const { return Get(); }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!_lifetime.IsReachable())
            ThrowEmptyRef();
        return _object;
    }

private:
    T* _object = nullptr;
    Lifetime _lifetime;
};

template <class T>
Ref(T*) -> Ref<T>;

/// A slot of a component that its template may leave empty. A slot that is a plain `Ref` must be filled.
template <class T>
class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
    OptionalRef(const Ref<T>& other) : Ref<T>(other) {}
};

/// The one holder of an Object that is no node. Letting go releases the object, which may therefore remove itself.
template <class T>
class Own {
public:
    Own() = default;
    Own(std::nullptr_t) {}
    template <std::derived_from<T> U>
    explicit Own(std::unique_ptr<U> object) : _typed(object.get()), _object(object.release()) {}
    Own(Own&& other) noexcept { Swap(other); }
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Own(Own<U>&& other)
    noexcept : _typed(std::exchange(other._typed, nullptr)), _object(std::exchange(other._object, nullptr)) {}
    Own& operator=(Own other) noexcept {
        Swap(other);
        return *this;
    }
    ~Own() { Object::Release(_object); }

    T* Get() const { return _typed; }
    T& operator*() const { return *_typed; }
    T* operator->() const { return _typed; }
    explicit operator bool() const { return _typed != nullptr; }
    void Reset() { *this = nullptr; }

private:
    template <class>
    friend class Own;

    void Swap(Own& other) noexcept {
        std::swap(_typed, other._typed);
        std::swap(_object, other._object);
    }

    T* _typed = nullptr;
    Object* _object = nullptr;  // the same object: releasing it must not need more than a declaration of T
};

template <class T, class... Args>
Own<T> Make(Args&&... args) {
    return Own<T>(std::make_unique<T>(std::forward<Args>(args)...));
}

}  // namespace engine
