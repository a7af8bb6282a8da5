#pragma once

#include <exception>
#include <string>

namespace qs::kit {

// A scripted result, published to the fake of a device service. It means success unless Error is set.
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
