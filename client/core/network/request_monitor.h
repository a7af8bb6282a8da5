#pragma once

#include <memory>

#include "base/object.h"

namespace qs::network {

class HttpConnection;

// Hears of every connection before it starts.
class IRequestMonitor : public Object {
 public:
  bool IsEnabled = false;

  virtual void RegisterRequest(HttpConnection& request) = 0;
};

class EmptyRequestMonitor final : public IRequestMonitor {
 public:
  void RegisterRequest(HttpConnection&) override {}
};

// Writes what was sent, what came back and what failed to the engine's log, without the secrets in it.
class EngineLoggerRequestMonitor final : public IRequestMonitor {
 public:
  void RegisterRequest(HttpConnection& request) override;

 private:
  void Log(const HttpConnection& request) const;
};

}  // namespace qs::network
