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

// A websocket to one address, which can be opened again once it has closed. Main thread only; its notifications come
// while the factory is polled.
//
// An Open() ends in OnOpen, or in OnError and then OnClose. An open connection ends in OnClose, with an OnError before
// it unless one of the two sides closed it. Dropping the last reference, or Dispose(), ends it without any notice.
class IWebSocketConnection {
 public:
  enum class State { Closed, Opening, Open, Closing };

  virtual ~IWebSocketConnection() = default;

  virtual const std::string& Url() const = 0;
  virtual State GetState() const = 0;
  // From OnOpen until OnClose.
  bool IsAlive() const { return GetState() == State::Open || GetState() == State::Closing; }

  virtual void Open() = 0;
  // Done once the text is on its way. Throws InvalidOperationException at once unless the connection is open.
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

  // Raises what happened to the connections since the last call. The frame loop calls it once a frame, at its start.
  virtual void Poll() = 0;
};

}  // namespace qs
