#pragma once

#include "base/object.h"
#include "client/core/network/json_serializer.h"

namespace qs::network {

// Parses the responses of all backends. Throws ParsingException.
class SerializerJsonDataParser final : public Object, public IJsonSerializer {
 public:
  std::shared_ptr<const void> Deserialize(const api::AnswerType& type, const std::string& text) const override;
};

}  // namespace qs::network
