#pragma once

namespace qs::network::push {

// The level of a push channel's log lines.
enum class LogLevel { Debug, Info, Warning, Error };

}  // namespace qs::network::push
