#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <memory>
#include <string>
#include <thread>

#include "engine/testing/net/loopback_server.h"

namespace qs {

// A test that runs against the stand-in without a network, and against a real server.
class BothServers : public ::testing::TestWithParam<const char*> {
 public:
  static auto Kinds() { return ::testing::Values("Scripted", "Real"); }
  static std::string NameOf(const ::testing::TestParamInfo<const char*>& info) { return info.param; }

 protected:
  // Delivers what has arrived. Called once a frame.
  virtual void Poll() = 0;

  void Frame() {
    std::this_thread::sleep_for(std::chrono::milliseconds(_server ? 1 : 0));
    Poll();
  }
  template <class Condition>
  bool FramesUntil(Condition condition) {
    for (int frame = 0; frame < 20'000; ++frame) {
      if (condition()) return true;
      Frame();
    }
    return false;
  }

  // Null for the stand-in.
  const std::unique_ptr<LoopbackServer> _server =
      GetParam() == std::string("Real") ? std::make_unique<LoopbackServer>() : nullptr;
};

}  // namespace qs
