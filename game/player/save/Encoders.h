#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/time/TimeUtils.h"

namespace game::SaveFormat {

enum class Container { Object, Array };

/// Turns values into bytes as they come, without building a tree: a save is made within a frame. The first value must
/// be an object. The `name` of a value counts only inside an object.
class Encoder {
public:
    virtual ~Encoder() = default;

    virtual void Begin(std::string_view name, Container container) = 0;
    virtual void End() = 0;
    virtual void Null(std::string_view name) = 0;
    virtual void Put(std::string_view name, bool value) = 0;
    virtual void Put(std::string_view name, int32_t value) = 0;
    virtual void Put(std::string_view name, int64_t value) = 0;
    virtual void Put(std::string_view name, double value) = 0;
    virtual void Put(std::string_view name, std::string_view value) = 0;
    virtual void Put(std::string_view name, DateTime value) = 0;

    std::string Bytes;

protected:
    struct OpenContainer {
        Container Kind;
        size_t Start;
        int Count = 0;
    };
    std::vector<OpenContainer> _open;
};

/// The kinds of BSON elements that saves have.
enum class BsonType : char {
    End = 0x00,
    Double = 0x01,
    Text = 0x02,
    Object = 0x03,
    Array = 0x04,
    Bool = 0x08,
    Date = 0x09,
    Null = 0x0A,
    Int32 = 0x10,
    Int64 = 0x12,
};

/// Writes the binary form, which the device's save files have.
class BsonEncoder final : public Encoder {
public:
    void Begin(std::string_view name, Container container) override;
    void End() override;
    void Null(std::string_view name) override;
    void Put(std::string_view name, bool value) override;
    void Put(std::string_view name, int32_t value) override;
    void Put(std::string_view name, int64_t value) override;
    void Put(std::string_view name, double value) override;
    void Put(std::string_view name, std::string_view value) override;
    void Put(std::string_view name, DateTime value) override;

private:
    void Head(BsonType type, std::string_view name);
    void Append(auto number);
};

/// Writes JSON text without blanks or line breaks, for the server. A number that is not finite becomes null.
class JsonEncoder final : public Encoder {
public:
    void Begin(std::string_view name, Container container) override;
    void End() override;
    void Null(std::string_view name) override;
    void Put(std::string_view name, bool value) override;
    void Put(std::string_view name, int32_t value) override;
    void Put(std::string_view name, int64_t value) override;
    void Put(std::string_view name, double value) override;
    void Put(std::string_view name, std::string_view value) override;
    void Put(std::string_view name, DateTime value) override;

private:
    void Token(std::string_view name, std::string_view token);
};

}  // namespace game::SaveFormat
