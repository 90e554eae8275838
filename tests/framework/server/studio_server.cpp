#include "studio_server.h"

#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <cstdlib>
#include <utility>

namespace {

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Certificate = std::unique_ptr<X509, decltype(&X509_free)>;

Certificate MakeCertificate(EVP_PKEY* key) {
    Certificate made(X509_new(), &X509_free);
    // The field counts from 0, so 2 means X.509 version 3, which extensions such as the host names
    // below need.
    X509_set_version(made.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(made.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(made.get()), -86400);
    X509_gmtime_adj(X509_getm_notAfter(made.get()), 86400);
    X509_set_pubkey(made.get(), key);
    X509_NAME* name = X509_get_subject_name(made.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("studio"), -1, -1, 0);
    X509_set_issuer_name(made.get(), name);
    const char* hosts = "DNS:game.studio.test,DNS:game-identity.studio.test";
    X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, hosts);
    X509_add_ext(made.get(), names, -1);
    // X509_add_ext has stored a copy, so this one is still ours to free.
    X509_EXTENSION_free(names);
    // Comes last, because the signature covers all that was set before.
    X509_sign(made.get(), key, EVP_sha256());
    return made;
}

}  // namespace

StudioServer::StudioServer() {
    const Key key(EVP_EC_gen("P-256"), &EVP_PKEY_free);
    const Certificate certificate = MakeCertificate(key.get());
    const std::string file = folder / "trusted.pem";
    if (std::FILE* opened = std::fopen(file.c_str(), "w")) {
        PEM_write_X509(opened, certificate.get());
        std::fclose(opened);
    }
    setenv("SSL_CERT_FILE", file.c_str(), 1);

    server = std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        const std::scoped_lock lock(mutex);
        asked.push_back(
            {request.method, request.target, request.body, {request.headers.begin(), request.headers.end()}});
        // The path has no query, while the noted target keeps it: "/assets?env=test" gets the
        // reply set for "/assets".
        const auto found = answers.find(request.path);
        if (found == answers.end()) {
            response.status = 404;
            return;
        }
        response.status = found->second.status;
        if (!found->second.location.empty()) response.set_header("Location", found->second.location);
        response.set_content(found->second.body, "application/octet-stream");
    };
    server->Get(".*", answer);
    server->Post(".*", answer);
    server->Put(".*", answer);
    // Binding before the thread starts makes the port known to Domain() as soon as the constructor
    // is done.
    port = server->bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();
}

StudioServer::~StudioServer() {
    // Ends listen_after_bind(), without which join() would wait forever.
    server->stop();
    thread.join();
    unsetenv("SSL_CERT_FILE");
}

void StudioServer::Answer(const std::string& path, std::string_view body, int status, const std::string& location) {
    const std::scoped_lock lock(mutex);
    answers[path] = {std::string(body), location, status};
}

std::vector<StudioServer::Question> StudioServer::Asked() {
    const std::scoped_lock lock(mutex);
    return std::exchange(asked, {});
}

std::string StudioServer::Domain() const { return "studio.test:" + std::to_string(port); }
