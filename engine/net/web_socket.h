#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/exception.h"
#include "base/task.h"

namespace qs {

class WebSocketException : public ExceptionOf<WebSocketException> {
  using ExceptionOf::ExceptionOf;
};

// A websocket to one URL, which can be reopened after it has closed. Main thread only; its events are raised while the
// factory is polled.
//
// Open() leads to OnOpen, or to OnError and then OnClose. An open connection ends with OnClose, preceded by OnError
// unless one side closed it on purpose. Dispose(), or dropping the last reference, ends it without any event.
class IWebSocketConnection {
 public:
  enum class State { Closed, Opening, Open, Closing };

  virtual ~IWebSocketConnection() = default;

  virtual const std::string& Url() const = 0;
  virtual State GetState() const = 0;
  // From OnOpen until OnClose.
  bool IsAlive() const { return GetState() == State::Open || GetState() == State::Closing; }

  virtual void Open() = 0;
  // Completes once the text is written. Throws InvalidOperationException at once unless the connection is open.
  virtual Task<> Send(std::string text) = 0;
  virtual void Close() = 0;
  virtual void Dispose() = 0;

  Event<> OnOpen;
  Event<> OnClose;
  Event<const std::string&> OnMessage;
  Event<std::exception_ptr> OnError;
};

// Installed with Platform::Use.
class IWebSocketConnectionFactory {
 public:
  virtual ~IWebSocketConnectionFactory() = default;

  // A closed connection to a "ws://" or "wss://" address.
  virtual std::shared_ptr<IWebSocketConnection> Create(std::string url) = 0;

  // Raises the connections' pending events. The frame loop calls it at the start of each frame.
  virtual void Poll() = 0;
};

}  // namespace qs
