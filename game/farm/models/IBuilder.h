#pragma once

namespace game {

/// What a construction answers to a payment. Only `Paid` has changed anything.
enum class ConstructionPayment {
    Paid,
    /// The construction asks for no such payment now: it has been made already, or its time has not come.
    NotDue,
    TooExpensive,
};

/// An object of the farm on which builders are at work.
class IBuilder {
public:
    /// Whether the building time is over.
    virtual bool IsReady() const = 0;
    virtual int ObjectId() const = 0;

protected:
    ~IBuilder() = default;
};

}  // namespace game
