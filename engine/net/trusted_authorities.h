#pragma once

#include <string>
#include <vector>

struct ssl_ctx_st;

namespace qs {

// Certificates (PEM) of authorities that are trusted besides those of the system, such as a test's own.
using TrustedAuthorities = std::vector<std::string>;

// Returns false if a certificate cannot be read.
bool Trust(const TrustedAuthorities& authorities, ssl_ctx_st* context);

}  // namespace qs
