#pragma once

#include "game/configuration/Document.h"

namespace cfg {

struct Vector : Data {
    std::string Id;
    float X = 0;
    float Y = 0;
    float Z = 0;
};
BOOST_DESCRIBE_STRUCT(Vector, (), (Id, X, Y, Z))
REQUIRED(Vector, Id, X, Y, Z)

struct VectorPair : Data {
    std::string Id;
    Embedded<Vector> First;   ///< position of a field cell, local to the field
    Embedded<Vector> Second;  ///< where the worker of that cell stands, offset from the field
};
BOOST_DESCRIBE_STRUCT(VectorPair, (), (Id, First, Second))
REQUIRED(VectorPair, Id, First, Second)

struct Size : Data {
    std::string Id;
    int Width = 0;   ///< width in tiles
    int Height = 0;  ///< height in tiles
};
BOOST_DESCRIBE_STRUCT(Size, (), (Id, Width, Height))
REQUIRED(Size, Id, Width, Height)

struct RangeNumber : Data {
    std::string Id;
    float Min = 0;
    float Max = 0;
};
BOOST_DESCRIBE_STRUCT(RangeNumber, (), (Id, Min, Max))
REQUIRED(RangeNumber, Id, Min, Max)

struct RangeInteger : Data {
    std::string Id;
    int Min = 0;
    int Max = 0;
};
BOOST_DESCRIBE_STRUCT(RangeInteger, (), (Id, Min, Max))
REQUIRED(RangeInteger, Id, Min, Max)

struct WeightedNumber : Data {
    int Id = 0;
    float Weight = 0;  ///< relative draw weight
    int Number = 0;
};
BOOST_DESCRIBE_STRUCT(WeightedNumber, (), (Id, Weight, Number))
REQUIRED(WeightedNumber, Id, Weight, Number)

struct StringElement : Data {
    std::string Id;      ///< notifications use it as text key
    std::string String;  ///< the text; the order board's cheers use it as text key
};
BOOST_DESCRIBE_STRUCT(StringElement, (), (Id, String))
REQUIRED(StringElement, Id)

/// One setting in a list whose meaning goes by position.
struct ParameterString : Data {
    std::string Id;  ///< parameter name, mostly unread
    std::string Value;
};
BOOST_DESCRIBE_STRUCT(ParameterString, (), (Id, Value))
REQUIRED(ParameterString, Id)

struct TimeData : Data {
    std::string Id;
    Duration Time{};
};
BOOST_DESCRIBE_STRUCT(TimeData, (), (Id, Time))
REQUIRED(TimeData, Id, Time)

}  // namespace cfg
