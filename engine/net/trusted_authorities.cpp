/*
 * Adds extra authorities to the certificate store of an OpenSSL context, stopping at the first one
 * that cannot be read or added.
 */
#include "engine/net/trusted_authorities.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>

#include <memory>

namespace qs {

bool Trust(const TrustedAuthorities& authorities, ssl_ctx_st* context) {
  for (const std::string& pem : authorities) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())),
                                                         BIO_free);
    const std::unique_ptr<X509, decltype(&X509_free)> authority(
        PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr), X509_free);
    // The store takes its own reference, so the one held here is still freed.
    if (!authority || X509_STORE_add_cert(SSL_CTX_get_cert_store(context), authority.get()) != 1) {
      return false;
    }
  }
  return true;
}

}  // namespace qs
