#pragma once

#include <algorithm>
#include <vector>

namespace engine {

/// The running components of one kind, in the order in which they began: each joins in `Enabled` and leaves in
/// `Disabled`. A destroyed one stays listed until the end of its frame, so who asks before then checks `IsRunning`.
template <class T>
class Roster {
public:
    static void Join(T* member) { Members().push_back(member); }
    static void Leave(T* member) { std::erase(Members(), member); }
    static const std::vector<T*>& All() { return Members(); }
    /// The member that began to run last; null if none runs.
    static T* Latest() { return Members().empty() ? nullptr : Members().back(); }

private:
    static std::vector<T*>& Members() {
        static std::vector<T*> members;
        return members;
    }
};

}  // namespace engine
