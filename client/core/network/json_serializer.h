#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"

namespace qs::network {

// Parses responses; called on several worker threads at once. Requests are serialised by api::Write.
class IJsonSerializer {
 public:
  virtual ~IJsonSerializer() = default;
  virtual std::shared_ptr<const void> Deserialize(const api::AnswerType& type, const std::string& text) const = 0;
};

// Its exceptions include the name of the type.
class DefaultJsonSerializer final : public IJsonSerializer {
 public:
  std::shared_ptr<const void> Deserialize(const api::AnswerType& type, const std::string& text) const override;
};

}  // namespace qs::network
