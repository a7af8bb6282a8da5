/*
 * Reads a record from JSON text and reports every failure as a JsonException.
 */
#include "client/core/network/json_serializer.h"

#include "base/json.h"

namespace qs::network {

std::shared_ptr<const void> DefaultJsonSerializer::Deserialize(const api::AnswerType& type,
                                                               const std::string& text) const {
  try {
    return type.Read(text);
  } catch (...) {
    const std::exception_ptr failure = std::current_exception();
    // The message names the type that was expected, and the original exception is passed along
    // with it.
    throw JsonException("Unable to parse type " + type.Type.Name() + ", with exception " + MessageOf(failure), failure);
  }
}

}  // namespace qs::network
