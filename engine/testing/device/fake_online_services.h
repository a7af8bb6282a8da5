#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/net/online_services.h"

namespace qs {

// Answers with what the test puts there, and remembers what it was asked.
class FakeOnlineServices final : public IOnlineServices {
 public:
  Json Configuration;
  std::string Failure;  // of the next fetches, when not empty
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
