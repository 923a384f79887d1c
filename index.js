require('./src/app/main');
