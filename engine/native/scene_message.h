#pragma once

#include <string>

namespace qs {

// A component that the device's Java classes can call. They know its object's name and the names of its methods.
class ISceneMessageReceiver {
 public:
  virtual ~ISceneMessageReceiver() = default;
  virtual void OnMessage(const std::string& method, const std::string& text) = 0;
};

// Called by the Java side, on any thread. The first active object of that name gets the message in the next frame.
void SendSceneMessage(std::string object, std::string method, std::string text);

}  // namespace qs
