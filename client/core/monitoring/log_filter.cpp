/*
 * Recognises two kinds of log error by a fixed phrase anywhere in the condition; the stack trace
 * is ignored.
 */
#include "client/core/monitoring/log_filter.h"

#include "base/text.h"

namespace qs::monitoring {
namespace {

bool Mentions(const std::string& message, std::string_view words) {
  // Both sides are lowercased, so "glsl LINK error: x" matches too. An empty phrase would match
  // every message.
  return ToLower(message).find(ToLower(words)) != std::string::npos;
}

}  // namespace

bool GlslErrorFilter::Matches(const std::string& condition, const std::string&) const {
  return Mentions(condition, "GLSL link error");
}

bool ScreenOutOfViewFrustumErrorFilter::Matches(const std::string& condition, const std::string&) const {
  return Mentions(condition, "Screen position out of view frustum");
}

}  // namespace qs::monitoring
