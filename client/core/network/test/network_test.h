/*
 * Runs network code against a loopback server, over a curl transport, in an engine that moves only
 * when a test steps it. The constructor puts the clock and the transport in place and has every
 * frame begin by polling the transport. Sockets need real time and the client's delays need test
 * time, so Frame spends the one and Pass the other, while Until repeats Frame up to a limit.
 */
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include "base/clock.h"
#include "base/task.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/engine.h"
#include "engine/net/curl_transport.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/loopback_server.h"
#include "engine/testing/test_clock.h"

namespace qs::network {

// A real server on this machine, and a device whose frames and clock the test controls. Frames do not advance the
// clock.
class NetworkTest : public testing::Test {
 protected:
  NetworkTest() {
    Clock::Use(_clock);
    UseTransport({});
    // The transport is looked up in every frame, so one that a test installs later is polled from
    // the next frame on.
    _engine->At(Moment::Begin) += [] { Platform::Get<IWebTransport>().Poll(); };
  }
  ~NetworkTest() override { Clock::Use(nullptr); }

  static void UseTransport(TrustedAuthorities authorities) {
    Platform::Use<IWebTransport>(std::make_shared<CurlTransport>(std::move(authorities)));
  }

  void Frame() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    _engine->Step(0);
  }
  void Pass(double seconds) {
    // The clock goes first, so whatever falls due is seen within the same step.
    _clock->Advance(TimeSpan::FromSeconds(seconds));
    _engine->Step(static_cast<float>(seconds));
  }
  template <class Condition>
  testing::AssertionResult Until(Condition condition) {
    // The limit is in real time, because Frame leaves the test clock standing.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition()) {
      if (std::chrono::steady_clock::now() > end) return testing::AssertionFailure() << "it never came";
      Frame();
    }
    return testing::AssertionSuccess();
  }
  // Returns the task's exception, or null on success.
  template <class T>
  std::exception_ptr FailureOf(const Task<T>& task) {
    EXPECT_TRUE(Until([&] { return task.IsDone(); }));
    task.Ignore();
    return task.Failure();
  }

  // Every line of the log.
  std::string Logged() const {
    std::string text;
    for (const LogMessage& each : _platform.Log->Messages()) text += each.Text + "\n";
    return text;
  }

  // The engine is made after the platform and the clock, and destroyed before them.
  const FakePlatform _platform;
  const std::shared_ptr<TestClock> _clock = std::make_shared<TestClock>();
  const std::shared_ptr<Engine> _engine = Make<Engine>();
  LoopbackServer _server;
};

}  // namespace qs::network
