#pragma once

#include <memory>

#include "base/object.h"

namespace qs::network {

class HttpConnection;

// Is notified of every connection before it starts.
class IRequestMonitor : public Object {
 public:
  bool IsEnabled = false;

  virtual void RegisterRequest(HttpConnection& request) = 0;
};

class EmptyRequestMonitor final : public IRequestMonitor {
 public:
  void RegisterRequest(HttpConnection&) override {}
};

// Writes requests, responses and failures to the engine's log, with secrets masked.
class EngineLoggerRequestMonitor final : public IRequestMonitor {
 public:
  void RegisterRequest(HttpConnection& request) override;

 private:
  void Log(const HttpConnection& request) const;
};

}  // namespace qs::network
