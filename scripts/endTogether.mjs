// Reads process numbers, one a line, and ends these processes once nobody is left to write more.
let numbers = '';
process.stdin.on('data', (text) => (numbers += text));
process.stdin.on('end', () => {
  for (const number of numbers.split('\n').filter(Boolean)) {
    try {
      process.kill(Number(number));
    } catch {
      // has ended by itself
    }
  }
});
