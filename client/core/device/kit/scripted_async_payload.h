#pragma once

#include <exception>
#include <string>

namespace qs::kit {

// An outcome that is published for whoever stands in for a service of the device: a failure, or else success.
template <class... Value>
struct ScriptedAsyncPayload;

template <>
struct ScriptedAsyncPayload<> {
  std::string Channel;  // names the service: "Payments"
  std::exception_ptr Error;
};

template <class Value>
struct ScriptedAsyncPayload<Value> : ScriptedAsyncPayload<> {
  Value P1;
};

}  // namespace qs::kit
