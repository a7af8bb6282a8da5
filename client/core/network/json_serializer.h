#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"

namespace qs::network {

// Reads answers, on several worker threads at once. What is sent is written by api::Write.
class IJsonSerializer {
 public:
  virtual ~IJsonSerializer() = default;
  virtual std::shared_ptr<const void> Deserialize(const api::AnswerType& type, const std::string& text) const = 0;
};

// Names the type in its failures.
class DefaultJsonSerializer final : public IJsonSerializer {
 public:
  std::shared_ptr<const void> Deserialize(const api::AnswerType& type, const std::string& text) const override;
};

}  // namespace qs::network
