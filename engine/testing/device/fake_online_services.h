#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/net/online_services.h"

namespace qs {

// Returns the configuration that the test sets, and records the calls.
class FakeOnlineServices final : public IOnlineServices {
 public:
  Json Configuration;
  std::string Failure;  // if not empty, fetches fail with this message
  std::vector<std::string> Calls;

  Task<> Initialize() override {
    Calls.push_back("initialize");
    co_return;
  }
  bool IsSignedIn() const override { return _isSignedIn; }
  Task<> SignInAnonymously() override {
    Calls.push_back("sign in");
    _isSignedIn = true;
    co_return;
  }
  void SetEnvironment(std::string id) override { Calls.push_back("environment " + id); }
  Task<Json> FetchConfiguration() override {
    Calls.push_back("fetch");
    if (!Failure.empty()) throw Exception(Failure);
    co_return Configuration;
  }

 private:
  bool _isSignedIn = false;
};

}  // namespace qs
