#pragma once

#include <string>

namespace qs::device {

// The kinds of device that the backend distinguishes.
enum class Platform { Unknown, IPad, IPhone, Android, Amazon, Invalid };

constexpr bool IsApple(Platform platform) { return platform == Platform::IPad || platform == Platform::IPhone; }

enum class EnvironmentType { Staging, Uat, Production, Invalid };

// The editions of the application.
enum class ClientType { Normal, Premium };

// "Unknown", "iPad", "iPhone", "Android" or "Amazon". Invalid has no name.
const std::string& AsString(Platform platform);

// "Staging", "UAT" or "production". Invalid has no name.
const std::string& AsString(EnvironmentType environment);

}  // namespace qs::device
