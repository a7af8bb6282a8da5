#pragma once

namespace qs::network::push {

// What a push channel tells about itself.
enum class LogLevel { Debug, Info, Warning, Error };

}  // namespace qs::network::push
