/*
 * Delegates the parsing to the reader that the answer type carries and turns whatever it throws
 * into a ParsingException that names the type and keeps the original exception.
 */
#include "client/core/network/impl/serializer_json_data_parser.h"

#include "base/format.h"
#include "client/core/network/parsing_exception.h"

namespace qs::network {

std::shared_ptr<const void> SerializerJsonDataParser::Deserialize(const api::AnswerType& type,
                                                                  const std::string& text) const {
  try {
    return type.Read(text);
  } catch (...) {
    // Captured once, because both the message and the new exception need it.
    const std::exception_ptr failure = std::current_exception();
    throw ParsingException(Format("{0} - Unable to parse type {1}, with exception {2}", "SerializerJsonDataParser",
                                  type.Type.Name(), MessageOf(failure)),
                           failure);
  }
}

}  // namespace qs::network
