#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/net/web_socket.h"

namespace qs {

// The queue of a wire's events. Written on any thread, read when the connection is polled.
class WireNews {
 public:
  enum class Kind { Opened, Text, Sent, Failed, Closed };
  struct Item {
    Kind What;
    std::string Text;
  };

  void Add(Kind what, std::string text = {});
  std::size_t Count() const;
  // Removes and returns the oldest event.
  Item Take();

 private:
  mutable std::mutex _lock;
  std::deque<Item> _items;
};

// One open or opening connection to a server. It reports Opened, then Text and Sent, and finally Closed; after an
// error, Failed precedes Closed with the reason. Destroying it drops the connection.
class ISocketWire {
 public:
  virtual ~ISocketWire() = default;
  virtual void Send(std::string text) = 0;
  virtual void Close() = 0;
};

// Implements the connection logic on top of any kind of wire. Must be owned by a std::shared_ptr; connections that
// outlive it can no longer be opened.
class WireSocketFactory : public IWebSocketConnectionFactory, public std::enable_shared_from_this<WireSocketFactory> {
 public:
  std::shared_ptr<IWebSocketConnection> Create(std::string url) override;
  void Poll() override;

 protected:
  virtual std::unique_ptr<ISocketWire> Connect(const std::string& url, std::shared_ptr<WireNews> news) = 0;

 private:
  class Connection;
  std::vector<std::weak_ptr<Connection>> _connections;
};

}  // namespace qs
