/*
 * An application context for tests, with its answers in public fields that a test can set or read
 * directly.
 */
#pragma once

#include "client/core/device/application_context.h"
#include "client/core/device/testing/fake_device_data_provider.h"

namespace qs::device {

// Keeps the token only in memory.
struct FakeApplicationContext : IApplicationContext {
  device::Platform Platform() override { return Kind; }
  std::optional<std::string> ApiToken() override { return Token; }
  void SetApiToken(const std::optional<std::string>& token) override {
    Token = token;
    // Set even when the token is empty, so the cookie tells that a token was assigned, not that
    // there is one.
    HasCookie = true;
  }
  bool HasInstallCookie() override { return HasCookie; }
  IDeviceDataProvider& Device() override { return Phone; }
  bool IsApiTokenKnownOnStartup() const override { return false; }
  // There is no store behind this context, so code under test must not dereference the result.
  std::shared_ptr<IPersistentStore> PersistentStore() override { return nullptr; }

  device::Platform Kind = device::Platform::Android;
  std::optional<std::string> Token;
  bool HasCookie = false;
  FakeDeviceDataProvider Phone;
};

}  // namespace qs::device
