/*
 * Makes a self-signed authority, and server certificates signed by it, in memory with OpenSSL. The
 * constructor drafts the authority's own certificate, marks it as a CA and signs it with its own
 * key. Issue drafts a certificate around a fresh key, adds the host as alternative name and lets
 * the Signer sign it. Names and extensions must be in place before the signing, since the
 * signature covers them.
 */
#include "engine/testing/net/test_authority.h"

#include <openssl/ec.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>

#include "base/exception.h"

namespace qs {
namespace {

constexpr long kDay = 24 * 60 * 60;

struct Free {
  void operator()(BIO* bio) const { BIO_free(bio); }
  void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
  void operator()(X509* certificate) const { X509_free(certificate); }
  void operator()(X509_EXTENSION* extension) const { X509_EXTENSION_free(extension); }
};
using OwnedKey = std::unique_ptr<EVP_PKEY, Free>;
using OwnedCertificate = std::unique_ptr<X509, Free>;

template <class Write>
std::string Pem(Write write) {
  const std::unique_ptr<BIO, Free> text(BIO_new(BIO_s_mem()));
  write(text.get());
  char* data = nullptr;
  const long size = BIO_get_mem_data(text.get(), &data);
  // Copies the text out while the BIO, which owns the data, is still alive.
  return {data, static_cast<std::size_t>(size)};
}

void SetName(X509_NAME* name, const std::string& text) {
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_UTF8, reinterpret_cast<const unsigned char*>(text.c_str()), -1, -1,
                             0);
}

void AddExtension(X509* certificate, int kind, const std::string& value) {
  const std::unique_ptr<X509_EXTENSION, Free> extension(X509V3_EXT_conf_nid(nullptr, nullptr, kind, value.c_str()));
  if (!extension) throw ArgumentException("No such certificate extension: " + value);
  // OpenSSL adds a copy, so the extension here is still freed by its owner.
  X509_add_ext(certificate, extension.get(), -1);
}

// Days count from now, and negative ones lie in the past: -2 and 1 give three days, of which two
// are over.
OwnedCertificate Draft(const std::string& name, EVP_PKEY* key, long firstDay, long lastDay) {
  OwnedCertificate draft(X509_new());
  // Extensions need version 3.
  X509_set_version(draft.get(), X509_VERSION_3);
  std::uint64_t serial = 0;
  RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof(serial));
  ASN1_INTEGER_set_uint64(X509_get_serialNumber(draft.get()), serial);
  X509_gmtime_adj(X509_getm_notBefore(draft.get()), firstDay * kDay);
  X509_gmtime_adj(X509_getm_notAfter(draft.get()), lastDay * kDay);
  SetName(X509_get_subject_name(draft.get()), name);
  X509_set_pubkey(draft.get(), key);
  return draft;
}

}  // namespace

struct TestAuthority::Signer {
  OwnedKey Key{EVP_EC_gen("P-256")};
  OwnedCertificate Own;

  std::string Sign(X509* certificate) const {
    // Own must have its subject name by now. For the authority itself, issuer and subject become
    // the same.
    X509_set_issuer_name(certificate, X509_get_subject_name(Own.get()));
    if (X509_sign(certificate, Key.get(), EVP_sha256()) == 0) throw IoException("A certificate cannot be signed");
    return Pem([&](BIO* text) { PEM_write_bio_X509(text, certificate); });
  }
};

TestAuthority::TestAuthority() : _signer(std::make_unique<Signer>()) {
  _signer->Own = Draft("Test authority", _signer->Key.get(), -2, 2);
  AddExtension(_signer->Own.get(), NID_basic_constraints, "critical,CA:TRUE");
  _certificate = _signer->Sign(_signer->Own.get());
}

TestAuthority::~TestAuthority() = default;

TestAuthority::Identity TestAuthority::Issue(const std::string& host, Validity validity) const {
  const OwnedKey key(EVP_EC_gen("P-256"));
  // Expired runs from two days ago to one day ago. Now ends in one day, before the authority's own
  // certificate does.
  const OwnedCertificate certificate = Draft(host, key.get(), -2, validity == Validity::Expired ? -1 : 1);
  // A client looks for a numeric address among the IP entries and for a name among the DNS ones:
  // "localhost" gives "DNS:localhost".
  const bool isNumeric = host.find_first_not_of("0123456789.:") == std::string::npos;
  AddExtension(certificate.get(), NID_subject_alt_name, (isNumeric ? "IP:" : "DNS:") + host);
  return {_signer->Sign(certificate.get()),
          Pem([&](BIO* text) { PEM_write_bio_PrivateKey(text, key.get(), nullptr, nullptr, 0, nullptr, nullptr); })};
}

}  // namespace qs
