#pragma once

#include <any>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/json.h"
#include "base/json_writer.h"

namespace qs::slots {

// The games take each scalar parameter as an array of one element. The native engine answers yes or no as {"r":true}, a
// script game as {"r":"true"}.
struct SimplePayloadTranslators {
  static std::string ToJson(bool value);
  static std::string ToJson(std::int64_t value);
  static std::string ToJson(std::int32_t value);
  static std::string ToJson(float value);

  // False for an empty text, for null and for an object without "r". Throws JsonException for any other shape.
  static bool FromJsonToBool(std::string_view raw);
};

// Writes the parameters of one kind of call to a game. An empty `payload` means that the call has none.
class IPayloadWriter {
 public:
  virtual ~IPayloadWriter() = default;
  virtual std::string ToJson(const std::any& payload) const = 0;
};

// Reads the payload of one kind of event from a game.
class IPayloadReader {
 public:
  virtual ~IPayloadReader() = default;
  virtual std::any ReadFromJson(std::string_view json) const = 0;
};

namespace detail {

// Returns null for an empty payload, and throws InvalidCastException for one of another type.
template <class T>
const T* PayloadAs(const std::any& payload) {
  const T* typed = std::any_cast<T>(&payload);
  if (!typed && payload.has_value()) throw InvalidCastException("The payload is not a " + TypeKey::Of<T>().Name());
  return typed;
}

// Throws JsonException unless the text is a JSON object.
Json ParsePayloadObject(std::string_view json);

}  // namespace detail

template <class T>
class BaseArrayWriter : public IPayloadWriter {
 public:
  std::string ToJson(const std::any& payload) const final {
    JsonWriter writer;
    writer.OpenArray();
    WriteToJson(detail::PayloadAs<T>(payload), writer);
    writer.CloseArray();
    return writer.Take();
  }

 protected:
  // Writes the elements. The payload may be null.
  virtual void WriteToJson(const T* payload, JsonWriter& writer) const = 0;
};

template <class T>
class BaseObjectWriter : public IPayloadWriter {
 public:
  std::string ToJson(const std::any& payload) const final {
    JsonWriter writer;
    writer.OpenObject();
    WriteToJson(detail::PayloadAs<T>(payload), writer);
    writer.CloseObject();
    return writer.Take();
  }

 protected:
  // Writes the members. The payload may be null.
  virtual void WriteToJson(const T* payload, JsonWriter& writer) const = 0;
};

template <class T>
class BaseReader : public IPayloadReader {
 public:
  // Returns a T. Throws JsonException unless the text is a JSON object.
  std::any ReadFromJson(std::string_view json) const final { return ReadFromObject(detail::ParsePayloadObject(json)); }

 protected:
  virtual T ReadFromObject(const Json& object) const = 0;
};

}  // namespace qs::slots
