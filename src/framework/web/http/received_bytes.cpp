#include "framework/web/http/received_bytes.h"

#include <linux/tcp.h>  // knows more of a connection than the library's own header, and can't stand beside it
#include <netinet/in.h>
#include <sys/socket.h>

namespace framework {

std::uint64_t ReceivedBytes(int socket) {
    tcp_info about{};
    socklen_t length = sizeof(about);
    return getsockopt(socket, IPPROTO_TCP, TCP_INFO, &about, &length) == 0 ? about.tcpi_bytes_received : 0;
}

}  // namespace framework
